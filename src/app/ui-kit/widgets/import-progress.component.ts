/*
 * Shows a spinner and a tally of photos, read straight from the signals of the import service. It
 * holds no state and stops nothing itself: the button emits, and the parent has to act on it. Once
 * the service's stop signal is set the button disappears, so the request can't be repeated.
 */
import { ChangeDetectionStrategy, Component, inject, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { ImportService } from '@app/domain/receipts/import.service';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Covers the page while several photos are being sent, and lets the user end that. */
@Component({
  selector: 'qel-import-progress',
  template: `
    @let total = imports.listImport()?.length ?? 0;
    <div class="card" role="status">
      <ion-spinner aria-hidden="true" />
      <strong>{{ total | translateOneOrMany: 'importPhotoSingle' : 'importPhoto' }}</strong>
      <span class="muted">{{ imports.count() }}/{{ total }}</span>
      @if (!imports.stop()) {
        <ion-button fill="outline" (click)="interrupt.emit()">{{ 'interrompre' | translate }}</ion-button>
      }
    </div>
  `,
  styleUrl: './import-progress.component.scss',
  imports: [IonButton, IonSpinner, TranslateOneOrManyPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ImportProgressComponent {
  readonly interrupt = output();

  /**
   * Protected rather than private because the template reads it. With no list the total falls back
   * to 0.
   */
  protected readonly imports = inject(ImportService);
}
