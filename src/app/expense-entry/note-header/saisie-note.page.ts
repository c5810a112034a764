/*
 * Shows the header of a note, lets the user change it and saves it. On entering, the route's
 * values go to the store, which holds the note for this page and its parts; the signals here
 * derive from it which fields are shown. A save passes the checks for the document, the shares and
 * the trip, then goes to the saving service, which leads on to an expense or to the note. Two
 * private marks, one for the saved note and one for the move to the next page, keep a second tap
 * from saving twice.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { Subscription } from 'rxjs';
import type { FieldConfig } from '@app/core/forms/field-config';
import { BackService } from '@app/core/navigation/back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { CodeLibelle } from '@app/core/records';
import { TranslateService } from '@app/core/texts/translate.service';
import { type SaisieNote, TypeDisplay } from '@app/domain/notes/saisie-note.records';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { DossierFieldComponent } from '@app/ui-kit/controls/choices/dossier-field.component';
import { FormServiceComponent } from '@app/ui-kit/controls/choices/form-service.component';
import { FormTypenoteComponent } from '@app/ui-kit/controls/choices/form-typenote.component';
import { FormVoyageComponent } from '@app/ui-kit/controls/choices/form-voyage.component';
import { FormDateImputationComponent } from '@app/ui-kit/controls/dates/form-date-imputation.component';
import { FormTextareaComponent } from '@app/ui-kit/controls/simple/form-textarea.component';
import { FormFieldComponent } from '@app/ui-kit/forms/form-field.component';
import { FormFieldDirective } from '@app/ui-kit/forms/form-field.directive';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { SubmitDirective } from '@app/ui-kit/forms/submit.directive';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { HideKeyboardComponent } from '../hide-keyboard.component';
import { NoteDocumentComponent } from './note-document.component';
import { NoteHeaderStore } from './note-header.store';
import { formDataOf } from './sauvegarde-note';
import { type NoteOrigin, SaveNoteService } from './save-note.service';
import { SplitLinesComponent } from './split-lines.component';
import { idOf, splitOf } from './splits';

/**
 * Route values are texts. A missing or non-numeric one becomes 0, which means a new note for
 * idNote and "none" for the others.
 */
const id = (segment?: string): number => Number(segment) || 0;

/** Creates a note or changes its header. A new note may be made for an expense, which then goes into it. */
@Component({
  selector: 'app-saisie-note',
  templateUrl: './saisie-note.page.html',
  styleUrl: './saisie-note.page.scss',
  providers: [NoteHeaderStore, SaveNoteService],
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    DossierFieldComponent,
    FormDateImputationComponent,
    FormFieldComponent,
    FormFieldDirective,
    FormPlaceholderComponent,
    FormServiceComponent,
    FormTextareaComponent,
    FormTypenoteComponent,
    FormVoyageComponent,
    HideKeyboardComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    NoteDocumentComponent,
    ReactiveFormsModule,
    SplitLinesComponent,
    SubmitDirective,
    TranslatePipe,
  ],
})
export class SaisieNotePage {
  private readonly backs = inject(BackService);
  private readonly dialogs = inject(DialogService);
  /**
   * Provided by this page, as the store is, so neither is shared with another header that may
   * still be in the page stack.
   */
  private readonly saving = inject(SaveNoteService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  protected readonly store = inject(NoteHeaderStore);

  readonly idNote = input.required({ transform: id });
  readonly controle = input<string>();
  readonly idFraisRefus = input(0, { transform: id });
  readonly idDocGed = input(0, { transform: id });
  readonly idHacienda = input(0, { transform: id });
  readonly idCarte = input(0, { transform: id });
  /**
   * The router knows its current navigation just while that is under way, so the state has to be
   * read as the page is constructed. Later this would give null.
   */
  private readonly justificatif =
    (inject(Router).currentNavigation()?.extras.state?.['justificatif'] as Justificatif | undefined) ?? null;

  protected readonly form = new FormGroup({});
  protected readonly note = this.store.note;
  protected readonly lacksDocument = signal(false);
  /**
   * This and the computed values below need a loaded note. They are lazy, so they may be declared
   * before there is one, but must not be read until then.
   */
  protected readonly split = computed(() => splitOf(this.note()!));
  /**
   * True where a mandatory service is empty and locked: the user cannot fill the gap in this field
   * himself.
   */
  protected readonly lacksService = computed(() => {
    const { missionField, serviceField } = this.note()!;
    const hasTrip = missionField.isVisible && missionField.value?.id !== 0;
    return !serviceField.isModifiable && serviceField.isObligatoire && hasTrip && !idOf(serviceField.value);
  });
  /** What is not shown must have no control: it would keep the form from being saved, and nobody could see why. */
  protected readonly fields = computed(() => {
    // A lower file needs the one above it: with file 5 chosen and no second one, the second field
    // is offered and the third is null. While files share the note, both lower fields are gone.
    // The saved data follows the same chain.
    const [note, layouts] = [this.note()!, this.store.layouts()];
    const hasDossier1 = this.split() !== 'dossier1Field' && idOf(note.dossier1Field.value) > 0;
    return {
      service: layouts.serviceField === 'single' ? note.serviceField : null,
      dossier1: layouts.dossier1Field === 'single' ? note.dossier1Field : null,
      dossier2: hasDossier1 ? note.dossier2Field : null,
      dossier3: hasDossier1 && idOf(note.dossier2Field.value) > 0 ? note.dossier3Field : null,
    };
  });
  /** In every list, an item with the id 0 stands for none. */
  protected readonly needsItem = ({ isObligatoire }: FieldConfig) => ({ typeNoteRequired: isObligatoire });

  /** The note that this page created, and must not create again. */
  private created = 0;
  /** The note is saved, and the next page on its way. */
  private isGoingOn = false;
  private key?: Subscription;

  /**
   * Ionic keeps pages alive and calls this on each return, so the subscription is made here and
   * ended on leaving. Otherwise a page in the background would still answer the back key.
   */
  ionViewWillEnter(): void {
    this.key = this.backs.keyPressed$.subscribe(() => this.onBack());
    this.load();
  }

  ionViewWillLeave(): void {
    this.key?.unsubscribe();
    this.store.changes.close();
  }

  ionViewDidLeave(): void {
    // Cleared after the transition, not before it, because the page is still visible while it
    // moves out and reads the note.
    this.store.clear();
  }

  protected load(): void {
    this.lacksDocument.set(false);
    // Set before the load starts, which is not awaited. The mark for a saved note is left alone
    // here, so coming back to this page does not allow a second creation.
    this.store.isControl.set(this.controle() === '1');
    void this.store.load(this.idNote());
    this.saving.begin(this.idNote());
  }

  protected onBack(): void {
    void this.backs.back();
  }

  protected onTypeNoteChange(type: CodeLibelle | null): void {
    // The gap was found for the former type; the next attempt to save checks again.
    this.lacksDocument.set(false);
    this.store.setTypeNote(type);
  }

  protected onInvalidForm(names: string[]): void {
    // The document is not among the names that the form reports, so it is added by hand. A missing
    // date and a missing document make two and give the general message; one gap alone is named.
    this.lacksDocument.set(this.store.lacksDocument);
    const missing = this.lacksDocument() ? [...names, 'documentJoint'] : names;
    if (missing.length > 1) this.toast.present(this.translate.translate('errObligatoiresManquants'));
    else if (missing[0]) this.tellMissing(missing[0]);
  }

  /** Nothing can be changed here, unless it is the document or who shares the note. */
  protected async onDisabledForm(): Promise<void> {
    // With no change there is nothing to send, so an existing note is simply opened. For a new
    // one, with the id 0, nothing happens.
    if (this.store.isChanged) await this.onSave();
    else if (this.idNote()) await this.saving.openNote(this.idNote(), this.store.isControl());
  }

  protected async onSave(): Promise<void> {
    // Between the answer to a save and the end of the move to the next page, further taps are
    // ignored.
    if (this.isGoingOn) return;
    // Reached when the user is back here after a save: the note exists, so it is opened instead of
    // being sent again.
    if (this.created) {
      await this.saving.openNote(this.created, this.store.isControl());
      return;
    }
    // Checked here as well, since a valid or disabled form does not pass through onInvalidForm.
    this.lacksDocument.set(this.store.lacksDocument);
    if (this.lacksDocument()) {
      this.tellMissing('documentJoint');
      return;
    }
    // Has to come before the save, which reads the note afresh. The trip is asked about last, so
    // nobody confirms something that is then refused for its shares.
    const problem = this.store.settleSplit();
    if (problem) this.toast.error(problem);
    else if (await this.isTripMeant()) await this.save();
  }

  private async save(): Promise<void> {
    // The callback runs before the save's promise resolves, so there is no moment in which another
    // tap could get through.
    const saved = await this.saving.save(formDataOf(this.note()!, this.store.file()), () => (this.isGoingOn = true));
    // After a refusal no mark is set, and the user can try again.
    if (!saved) return;
    this.created = saved;
    // Released even if going on fails; the saved id then leads the next tap to the note.
    await this.saving.goOn(saved, this.origin()).finally(() => (this.isGoingOn = false));
  }

  /** A trip that is expected may be left out, but not by oversight. */
  private async isTripMeant(): Promise<boolean> {
    const { typeDisplay, value } = this.note()!.missionField;
    // An item with the id 0 is a value too: whoever picked "none" has decided and is not asked
    // again.
    if (typeDisplay !== TypeDisplay.msgConf || value) return true;
    const header = this.translate.translate('noteEnCoursDeSaisie');
    const message = this.translate.translate('nonSelectVoyageConfirmMsg');
    return this.dialogs.confirm({ header, message }, 'oui', 'non');
  }

  private tellMissing(control: string): void {
    // The trip's control has a name of its own; the others must match their field's name without
    // "Field", or reading the label throws.
    const name = (control === 'voyage' ? 'missionField' : `${control}Field`) as keyof SaisieNote;
    this.toast.present(this.translate.translate('errChampManquant', this.note()![name].libelleField));
  }

  private origin(): NoteOrigin {
    return {
      isControl: this.store.isControl(),
      idFraisRefus: this.idFraisRefus(),
      idDocGed: this.idDocGed(),
      idHacienda: this.idHacienda(),
      idCarte: this.idCarte(),
      justificatif: this.justificatif,
    };
  }
}
