/*
 * Shows a menu with one entry, which closes the menu's own window and then opens the form filled
 * from the expense. It checks no condition itself, so whoever shows it decides whether the expense
 * may be duplicated.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { OwnWindow } from '@app/core/overlays/own-window';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { TypeAffichageNote } from '@app/domain/notes/notes.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** What can be done with an expense that is only looked at. */
@Component({
  selector: 'app-menu-frais',
  template: `
    <ion-list lines="none">
      <ion-item button [detail]="false" (click)="onDupliquer()">
        <ion-icon slot="start" name="duplicate" aria-hidden="true" />
        <ion-label>{{ 'dupliquerFrais' | translate }}</ion-label>
      </ion-item>
    </ion-list>
  `,
  imports: [IonIcon, IonItem, IonLabel, IonList, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuFraisComponent {
  readonly idNote = input.required<number>();
  readonly idFrais = input.required<number>();
  readonly origin = input.required<TypeAffichageNote>();

  private readonly ownWindow = inject(OwnWindow);
  private readonly preload = inject(PreloadSaisieFraisService);

  protected async onDupliquer(): Promise<void> {
    // Both ids are taken before the first await, so the copy concerns the expense that was shown
    // at the tap.
    const [idNote, idFrais] = [this.idNote(), this.idFrais()];
    // Awaited, so that the window has finished closing before the form's preload starts.
    await this.ownWindow.close();
    // An expense opened from the calendar of a note in entry has its own way into the form; the
    // other origins share the ordinary one.
    if (this.origin() === TypeAffichageNote.NoteEnSaisieCalendaire) {
      await this.preload.preloadFormDupliquerCalendaire(idNote, idFrais);
    } else await this.preload.preloadFormDupliquer(idNote, idFrais);
  }
}
