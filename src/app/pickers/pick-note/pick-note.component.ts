/*
 * Lists the notes it is given and closes its window with the one chosen, wrapped as a
 * `NoteChoice`. It fetches nothing itself; the remaining methods turn a note into the texts of its
 * row.
 */
import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ContextService } from '@app/core/context/context.service';
import { FormatService } from '@app/domain/format/format.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { NoteResume } from '@app/domain/notes/notes.records';
import type { NoteChoice } from '@app/domain/picking/note-choice';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { ArrowKeysDirective } from '../parts/arrow-keys.directive';
import { PickerHeaderComponent } from '../parts/picker-header.component';

/** The notes in entry that could take a new expense. */
@Component({
  selector: 'app-pick-note',
  templateUrl: './pick-note.component.html',
  styleUrl: './pick-note.component.scss',
  imports: [
    CurrencyFormatPipe,
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    PickerHeaderComponent,
    TranslatePipe,
  ],
  hostDirectives: [ArrowKeysDirective],
})
export class PickNoteComponent {
  private readonly format = inject(FormatService);
  private readonly ownWindow = inject(OwnWindow);

  readonly notes = input<NoteResume[]>();
  protected readonly user = inject(ContextService).user;

  /**
   * Null stands for no note: the window then closes with the role 'cancel', yet its data is still
   * an object, `{ note: null }`. An opener that checks only whether data came would take this for
   * a choice.
   */
  protected onChoice(note: NoteChoice['note']): void {
    void this.ownWindow.close({ note } satisfies NoteChoice, note === null ? 'cancel' : 'select');
  }

  /**
   * The note brings its own display type, so two notes with the same date may be written
   * differently.
   */
  protected date(note: NoteResume): string {
    return this.format.formatDateImputation(note.dateImputation, note.typeAffichageDateSurNote);
  }

  /**
   * The order is fixed, and empty texts are dropped so that no blank chip appears. The objective
   * counts only for a note with a mission: if the dossier gives 'A', the service gives '' and
   * `idMission` is 0, the result is ['A'], even if `objectif` is filled.
   */
  protected chips(note: NoteResume): string[] {
    return [
      this.format.formatDossier(note.dossier1),
      this.format.formatService(note.serviceAnal),
      note.idMission ? (note.objectif ?? '') : '',
    ].filter(Boolean);
  }
}
