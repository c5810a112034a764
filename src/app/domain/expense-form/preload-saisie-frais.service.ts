/*
 * Prepares the expense form for what it has to show and then navigates to it, or to the note when
 * the expense needs no form. The simple openings go straight from open to prepare and openForm.
 * Those that start from a rejected expense, a receipt or a card line first ask the back-end or the
 * user's choices, run inside orTell and answer with a boolean. The public fields are the shared
 * state: prepare writes them, and openForm copies them into the history entry, from which the
 * constructor fills them again after a reload. So prepare has to come before openForm.
 */
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { OrigineSaisieFrais } from './saisie-frais.records';
import type { ApiResponse } from '@app/core/http/envelopes';
import { isGone, orStored } from '@app/core/http/or-stored';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { type FraisCarte, TypeDebitCarte, TypeFraisCarte } from '@app/domain/cards/cartes.records';
import { ExpenseSaisieFraisRefuseService } from '@app/domain/notes/expense-saisie-frais-refuse.service';
import { ExpenseSaisieNotesService, type RefusFraisCarte } from '@app/domain/notes/expense-saisie-notes.service';
import type { InsertionFraisRefuse } from '@app/domain/notes/frais-refuse.records';
import { ExpenseSaisieReleveCarteService } from '@app/domain/cards/expense-saisie-releve-carte.service';
import { ExpenseChoicesService, amountOf } from './expense-choices.service';

/**
 * Besides being the target of the navigation, it is compared as it stands with `location.pathname`
 * and `router.url`, so it has to remain the exact path of the form's route.
 */
const FORM = '/expense-saisie/saisie-frais';
const INSERTED = 0;
/** Only the answer tells which of the note's expenses it has become. Without one, the note opens. */
const UNNAMED: InsertionFraisRefuse = { typeErreur: INSERTED, depensePerso: false, idNewFrais: 0 };
/** The rejected expense does not fit the note's dates, or lacks something: its owner completes it in the form. */
const TO_COMPLETE = [8, 10];
const INVALID_NATURE = 7;

type Ids = Partial<
  Pick<
    PreloadSaisieFraisService,
    'idNote' | 'idFrais' | 'idDocGed' | 'idHacienda' | 'idFraisCarte' | 'idNature' | 'idFraisRefuse'
  >
>;

/**
 * Opens the expense form, which has no parameters of its own, and says how and for what it was opened. What may end
 * early tells the user why, and answers whether the form is ready or the note open.
 */
@Injectable({ providedIn: 'root' })
export class PreloadSaisieFraisService {
  private readonly actions = inject(ActionService);
  private readonly choices = inject(ExpenseChoicesService);
  private readonly dialogs = inject(DialogService);
  private readonly fraisRefuses = inject(ExpenseSaisieFraisRefuseService);
  private readonly justifs = inject(JustifsService);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly releveCarte = inject(ExpenseSaisieReleveCarteService);
  private readonly router = inject(Router);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  origin = OrigineSaisieFrais.New;
  /**
   * In these identifiers 0 stands for none, which is why the methods below can test them for
   * truth.
   */
  idNote = 0;
  idFrais = 0;
  idDocGed = 0;
  idHacienda = 0;
  idFraisCarte = 0;
  idNature = 0;
  idFraisRefuse = 0;
  /** Counts what was prepared: whoever has saved an expense sees whether the form is for another by now. */
  preparations = 0;

  constructor() {
    // After a reload, the form's own entry in the history still says what it was opened for.
    const { prepared } = (history.state ?? {}) as { prepared?: object };
    // The field initialisers have run by now, so the stored values win over the zeros. On another
    // page the state is not the form's and is left alone, and without a `prepared` entry the
    // assignment of undefined changes nothing.
    if (location.pathname === FORM) Object.assign(this, prepared);
  }

  clear(): void {
    this.origin = OrigineSaisieFrais.New;
    this.idNote = this.idFrais = this.idDocGed = this.idHacienda = this.idFraisCarte = this.idNature = 0;
  }

  preloadNew(idNote: number): Promise<void> {
    return this.open(OrigineSaisieFrais.New, idNote);
  }

  preloadEdit(idNote: number, idFrais: number): Promise<void> {
    return this.open(OrigineSaisieFrais.Edit, idNote, idFrais);
  }

  preloadControlEdit(idNote: number, idFrais: number): Promise<void> {
    return this.open(OrigineSaisieFrais.EditControle, idNote, idFrais);
  }

  preloadControlCalendaireEdit(idNote: number, idFrais: number): Promise<void> {
    return this.open(OrigineSaisieFrais.EditControleCalendaire, idNote, idFrais);
  }

  preloadCalendaireEdit(idNote: number, idFrais: number): Promise<void> {
    return this.open(OrigineSaisieFrais.EditCalendaire, idNote, idFrais);
  }

  preloadIndemKilo(idNote: number): Promise<void> {
    return this.open(OrigineSaisieFrais.IndemKilo, idNote);
  }

  preloadFormDupliquer(idNote: number, idFrais: number): Promise<void> {
    return this.open(OrigineSaisieFrais.Dupliquer, idNote, idFrais);
  }

  preloadFormDupliquerCalendaire(idNote: number, idFrais: number): Promise<void> {
    return this.open(OrigineSaisieFrais.DupliquerCalendaire, idNote, idFrais);
  }

  preloadFraisRefuse(idFraisRefuse: number, idNote: number): Promise<boolean> {
    return this.orTell(this.erreurFraisRefuse(), () => this.takeFraisRefuse(idFraisRefuse, idNote));
  }

  preloadFromGedJustif(
    idDocGed = 0,
    idHacienda = 0,
    justif: Justificatif | null = null,
    idNote = 0,
    origin: OrigineSaisieFrais | null = null,
  ): Promise<boolean> {
    return this.orTell('errHappen', () => this.takeJustif(idDocGed, idHacienda, justif, idNote, origin));
  }

  preloadFromFraisCarte(
    fraisCarte: FraisCarte | null,
    idNote: number,
    idFraisCarte: number | null = null,
    typeDebit: TypeDebitCarte | null = null,
  ): Promise<boolean> {
    return this.orTell('errHappen', () => this.takeFraisCarte(fraisCarte, idNote, idFraisCarte, typeDebit));
  }

  /**
   * The nature code is tested first, so its own text wins over any messages that came with it.
   * Otherwise the messages are joined, ['a', 'b'] giving 'a,b'. An empty list joins to an empty
   * string, which like a missing one falls through to the general text.
   */
  errorMessage(refus: RefusFraisCarte | null | undefined): string {
    if (refus?.typeErreur === INVALID_NATURE) return this.translate.translate('fraisCarteInvalideNature');
    return refus?.errorMessages?.join(',') || this.translate.translate('errHappen');
  }

  erreurFraisRefuse(_typeErreur?: number): TextKey {
    return 'errCreationFrais';
  }

  private async takeFraisRefuse(idFraisRefuse: number, idNote: number): Promise<boolean> {
    const isInserted = isGone(this.fraisRefuses.resume(idFraisRefuse));
    // One identifier is sent, so the first answer of the list is the one that matters.
    // `isInserted` is called only in the fallback: when it says yes, UNNAMED stands in for the
    // answer, otherwise the fallback gives false.
    const [answer] = await this.loading(() =>
      orStored(this.notes.insertFraisRefuse(idNote, [idFraisRefuse]), async () => (await isInserted()) && [UNNAMED]),
    );
    if (answer?.typeErreur === INSERTED) {
      const { depensePerso, idNewFrais } = answer;
      // A personal expense, or one whose new identifier is not known, leads to the note. With
      // UNNAMED, `idNewFrais` is 0 and the note opens; with `idNewFrais` 42 and `depensePerso`
      // false, the form opens to edit expense 42.
      await (depensePerso || !idNewFrais ? this.openNote(idNote) : this.preloadEdit(idNote, idNewFrais));
    } else if (answer && TO_COMPLETE.includes(answer.typeErreur)) {
      this.prepare(OrigineSaisieFrais.FraisRefuse, { idNote, idFraisRefuse });
      await this.openForm();
    } else {
      // An empty list of answers ends here too, as `answer` is then undefined.
      this.toast.error(this.translate.translate(this.erreurFraisRefuse(answer?.typeErreur)));
      await this.openNote(idNote);
    }
    // True even after the error message, because the note has been opened in that case.
    return true;
  }

  private async takeJustif(
    idDocGed: number,
    idHacienda: number,
    justif: Justificatif | null,
    idNote: number,
    origin: OrigineSaisieFrais | null,
  ): Promise<boolean> {
    // A receipt handed over by the caller saves the request. The result may still be null, and the
    // choices are then asked for without a receipt.
    const receipt = justif ?? (await this.fetchReceipt(idDocGed, idHacienda));
    const choices = await this.choices.forReceipt(idNote, receipt);
    // Leaving before prepare keeps the fields, and thus the form they describe, as they were.
    if (!choices) return false;
    // The choices are spread last, so an identifier among them replaces the one named before it.
    this.prepare(origin ?? OrigineSaisieFrais.GedJustif, { idNote, idDocGed, idHacienda, ...choices });
    // The form itself prepares a receipt that it was given, and then loads its new state; so does a reload.
    if (this.router.url === FORM) history.replaceState({ ...history.state, prepared: this.prepared }, '');
    else await this.openForm();
    return true;
  }

  private async takeFraisCarte(
    fraisCarte: FraisCarte | null,
    idNote: number,
    idFraisCarte: number | null,
    typeDebit: TypeDebitCarte | null,
  ): Promise<boolean> {
    // With an identifier the line is fetched again and the `fraisCarte` argument is ignored; null
    // or 0 uses the line that the caller holds.
    const line = idFraisCarte
      ? await this.loading(() => firstValueFrom(this.releveCarte.fraisCarte(idFraisCarte)))
      : fraisCarte;
    if (!line) return false;
    const justifs = await this.loading(() =>
      firstValueFrom(this.releveCarte.correspondanceJustif(amountOf(line), idNote)),
    );
    // This one combination is inserted directly, with no choices to make and no form. The same
    // line with another `typeDebit`, or with null, goes on to the form.
    if (line.type === TypeFraisCarte.Perso && typeDebit === TypeDebitCarte.DebitSociete) {
      return this.insertFraisCarte(idNote, line.id);
    }
    const choices = await this.choices.forCardExpense(idNote, line, justifs);
    if (!choices) return false;
    this.prepare(OrigineSaisieFrais.FraisCarte, { idNote, idFraisCarte: line.id, ...choices });
    await this.openForm();
    return true;
  }

  /** A certified receipt may be known by its own identifier alone. */
  private async fetchReceipt(idDocGed: number, idHacienda: number): Promise<Justificatif | null> {
    // The document identifier takes precedence when both are given. With neither there is nothing
    // to ask for, and null is returned without a request.
    if (idDocGed > 0) return this.loading(() => firstValueFrom(this.justifs.getJustif(idDocGed)));
    if (!idHacienda) return null;
    return this.loading(() => firstValueFrom(this.justifs.getJustifHomologacion(idHacienda)));
  }

  private async insertFraisCarte(idNote: number, idFraisCarte: number): Promise<boolean> {
    const isInserted = isGone(this.releveCarte.fraisCarte(idFraisCarte));
    // The fallback turns a confirmed insertion into a plain success, so that the code below treats
    // it like a normal answer.
    const answer = await this.loading(() =>
      orStored<ApiResponse<unknown, RefusFraisCarte>>(
        this.notes.insertFraisCarte(idNote, idFraisCarte),
        async () => (await isInserted()) && { status: 'success' },
      ),
    );
    // Only a 'fail' answer carries a refusal to explain; any other unsuccessful status gets the
    // general text. The note opens on success alone, and the returned value says the same.
    if (answer.status === 'success') await this.openNote(idNote);
    else this.toast.error(this.errorMessage(answer.status === 'fail' ? answer.fData : null));
    return answer.status === 'success';
  }

  private async orTell(text: TextKey, work: () => Promise<boolean>): Promise<boolean> {
    try {
      // The `await` is needed: returning the bare promise would leave the `try` before a rejection
      // arrives, and the caller would get the error instead of false.
      return await work();
    } catch (error) {
      this.actions.tell(error, text);
      return false;
    }
  }

  /**
   * Nothing is caught here, so a failed navigation rejects the promise that the caller of a simple
   * opening holds.
   */
  private open(origin: OrigineSaisieFrais, idNote: number, idFrais = 0): Promise<void> {
    this.prepare(origin, { idNote, idFrais });
    return this.openForm();
  }

  private prepare(origin: OrigineSaisieFrais, ids: Ids): void {
    // Clearing first keeps identifiers of the previous opening out of this one: after an edit of
    // expense 42, a new expense has to start with `idFrais` 0.
    this.clear();
    this.preparations++;
    Object.assign(this, { origin, ...ids });
  }

  /**
   * History entries hold only data that can be cloned, so the fields are copied into a plain
   * object; the service itself, with its injected services, could not be stored.
   */
  private get prepared(): object {
    const { origin, idNote, idFrais, idDocGed, idHacienda, idFraisCarte, idNature, idFraisRefuse } = this;
    return { origin, idNote, idFrais, idDocGed, idHacienda, idFraisCarte, idNature, idFraisRefuse };
  }

  private async openForm(): Promise<void> {
    await this.router.navigateByUrl(FORM, { state: { prepared: this.prepared } });
  }

  private async openNote(idNote: number): Promise<void> {
    await this.router.navigateByUrl(`/expense-saisie/note/${idNote}`);
  }

  private loading<T>(work: () => Promise<T>): Promise<T> {
    return this.dialogs.during(work);
  }
}
