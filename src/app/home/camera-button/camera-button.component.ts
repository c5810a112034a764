/*
 * A floating button that runs the whole way of a photo on one tap. The service behind it is loaded
 * only then, and the parent hears of the end only if the button's setting has to be read again.
 */
import { Component, DestroyRef, Injector, inject, input, output, signal } from '@angular/core';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { ActionPhoto } from '@app/domain/people/profil.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The start of most expenses: photographs a receipt. */
@Component({
  selector: 'app-camera-button',
  template: `
    <ion-fab-button
      [class.into-note]="actionPhoto() === 1"
      [disabled]="busy()"
      [attr.aria-label]="'boutonAppareilPhoto' | translate"
      (click)="onTap()"
    >
      <ion-icon name="camera" aria-hidden="true" />
    </ion-fab-button>
    @if (actionPhoto() === 1) {
      <span class="badge"><i class="qel qel-nature-pourboire" aria-hidden="true"></i></span>
    }
  `,
  styleUrl: './camera-button.component.scss',
  imports: [IonFabButton, IonIcon, TranslatePipe],
})
export class CameraButtonComponent {
  readonly actionPhoto = input.required<ActionPhoto>();
  /** The user may have changed what the button does. */
  readonly used = output();

  private readonly destroyRef = inject(DestroyRef);
  private readonly injector = inject(Injector);

  /**
   * Disables the button while a photo is on its way, so a second tap cannot start another.
   */
  protected readonly busy = signal(false);

  protected async onTap(): Promise<void> {
    this.busy.set(true);
    try {
      const { PrisePhotoService } = await import('./prise-photo.service');
      // The class is known only after the import, and inject() cannot be called after an await;
      // the injector kept from creation fetches the service instead.
      const readAgain = await this.injector.get(PrisePhotoService).prisePhoto(this.actionPhoto());
      // The photo may have led to another page.
      if (readAgain && !this.destroyRef.destroyed) this.used.emit();
    } finally {
      // Runs after a failure too; otherwise the button would stay disabled.
      this.busy.set(false);
    }
  }
}
