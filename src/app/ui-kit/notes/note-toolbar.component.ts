/*
 * Builds the title of a note and passes on two taps, one to go back and one to open the menu. It
 * neither navigates nor opens anything itself; the parent acts on the events. The menu button
 * takes its colour class from ReleveCompteurService, so the state of the odometers shows before
 * the menu is open.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslateService } from '@app/core/texts/translate.service';
import type { Note } from '@app/domain/notes/notes.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { DeviceService } from '@app/phone/device.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';

/** The way back, the number and type of a note, and the button of its menu. Stands inside an ion-header. */
@Component({
  selector: 'qel-note-toolbar',
  template: `
    <qel-back-toolbar [text]="title()" (back)="back.emit()">
      @if (hasMenu()) {
        <ion-buttons slot="end">
          <ion-button
            [class]="compteurs.errCompteurColorMenu()"
            [attr.aria-label]="'plus' | translate"
            (click)="menu.emit($event)"
          >
            <ion-icon slot="icon-only" [name]="icon" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
      }
    </qel-back-toolbar>
  `,
  imports: [BackToolbarComponent, IonButton, IonButtons, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoteToolbarComponent {
  /** Without one, the title is still to come. */
  readonly note = input<Note | null>();
  readonly hasMenu = input(true);

  readonly back = output();
  /** With the tap, on which the menu hangs. */
  readonly menu = output<Event>();

  private readonly translate = inject(TranslateService);
  protected readonly compteurs = inject(ReleveCompteurService);
  /**
   * Read once when the component is created, as the platform does not change while it runs.
   */
  protected readonly icon =
    inject(DeviceService).phoneSystem === 'ios' ? 'ellipsis-horizontal-circle' : 'ellipsis-vertical';

  /**
   * If translate gives "No. ", note 12 of type Mission reads "No. 12 - Mission". The number
   * follows the translated text directly, so a space between them has to be part of that text.
   * Without a note both parts are empty and the title is an empty string.
   */
  protected readonly title = computed(() => {
    const note = this.note();
    const number = note && `${this.translate.translate('numero')}${note.numeroPiece}`;
    return [number, note?.typeNote.libelle].filter(Boolean).join(' - ');
  });
}
