import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import type { Justificatif, NaturesOcrChoix } from '@app/domain/receipts/documents.records';
import { pickNaturesOcr } from '@app/domain/receipts/receipts.modals';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { OrigineSaisieFrais } from './saisie-frais.records';
import { PickType } from '@app/domain/picking/picker-entry';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService, type ModalResult } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import type { Nature } from '@app/domain/reference/reference.records';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { type FraisCarte, TypeDebitCarte, TypeFraisCarte } from '@app/domain/cards/cartes.records';
import { ExpenseSaisieNotesService, type RefusFraisCarte } from '@app/domain/notes/expense-saisie-notes.service';
import { ExpenseSaisieReleveCarteService } from '@app/domain/cards/expense-saisie-releve-carte.service';
import { FraisService } from './frais.service';

const FORM = '/expense-saisie/saisie-frais';
const INSERTED = 0;
/** The rejected expense does not fit the note's dates, or lacks something: its owner completes it in the form. */
const TO_COMPLETE = [8, 10];
const INVALID_NATURE = 7;

/**
 * Prepares the expense form, which has no parameters of its own: says how and for what it is opened, and lets the user
 * settle beforehand what the form cannot do without. What may end early tells the user why, and answers whether the
 * form is ready or the note open.
 */
@Injectable({ providedIn: 'root' })
export class PreloadSaisieFraisService {
  private readonly dialogs = inject(DialogService);
  private readonly filterData = inject(FilterDataService);
  private readonly frais = inject(FraisService);
  private readonly justifs = inject(JustifsService);
  private readonly modals = inject(ModalService);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly pickers = inject(PickerService);
  private readonly releveCarte = inject(ExpenseSaisieReleveCarteService);
  private readonly router = inject(Router);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  origin = OrigineSaisieFrais.New;
  idNote = 0;
  idFrais = 0;
  idDocGed = 0;
  idHacienda = 0;
  idFraisCarte = 0;
  idNature = 0;
  idFraisRefuse = 0;

  constructor() {
    // After a reload, the form's own entry in the history still says what it was opened for.
    const { prepared } = (history.state ?? {}) as { prepared?: object };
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

  pickNatureOcr(model: NaturesOcrChoix): Promise<ModalResult<Nature>> {
    return this.modals.open(pickNaturesOcr, { model }, { animated: false });
  }

  errorMessage(refus: RefusFraisCarte | null | undefined): string {
    if (refus?.typeErreur === INVALID_NATURE) return this.translate.translate('fraisCarteInvalideNature');
    return refus?.errorMessages?.join(',') || this.translate.translate('errHappen');
  }

  erreurFraisRefuse(_typeErreur?: number): TextKey {
    return 'errCreationFrais';
  }

  private async takeFraisRefuse(idFraisRefuse: number, idNote: number): Promise<boolean> {
    this.clear();
    const [answer] = await this.loading(() => firstValueFrom(this.notes.insertFraisRefuse(idNote, [idFraisRefuse])));
    if (answer?.typeErreur === INSERTED) {
      await (answer.depensePerso ? this.openNote(idNote) : this.preloadEdit(idNote, answer.idNewFrais));
    } else if (answer && TO_COMPLETE.includes(answer.typeErreur)) {
      this.idFraisRefuse = idFraisRefuse;
      await this.open(OrigineSaisieFrais.FraisRefuse, idNote);
    } else {
      this.toast.error(this.translate.translate(this.erreurFraisRefuse(answer?.typeErreur)));
      await this.openNote(idNote);
    }
    return true;
  }

  private async takeJustif(
    idDocGed: number,
    idHacienda: number,
    justif: Justificatif | null,
    idNote: number,
    origin: OrigineSaisieFrais | null,
  ): Promise<boolean> {
    this.clear();
    Object.assign(this, { idNote, idDocGed, idHacienda });
    const receipt = justif ?? (await this.fetchReceipt(idDocGed, idHacienda));
    const montant = receipt?.ocrMontant ?? 0;
    const frais = await this.loading(() => firstValueFrom(this.releveCarte.correspondanceFraisCarte(montant)));
    if (frais.length) {
      const choice = await this.pickers.pickCorrespondanceJustifCarte(montant, receipt?.ocrDevise ?? '', frais);
      if (choice.role === 'select' && choice.data) {
        this.idFraisCarte = choice.data.id;
        this.idNature = choice.data.nature?.id ?? 0;
      }
    }
    if (!this.idNature && !(await this.chooseNature(receipt?.ocrGroupeNature))) return false;
    this.origin = origin ?? OrigineSaisieFrais.GedJustif;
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
    const line = idFraisCarte
      ? await this.loading(() => firstValueFrom(this.releveCarte.fraisCarte(idFraisCarte)))
      : fraisCarte;
    if (!line) return false;
    this.clear();
    Object.assign(this, { idNote, idFraisCarte: line.id });
    const montant = line.montantDevise || line.montantTTC;
    const insertsAtOnce = line.type === TypeFraisCarte.Perso && typeDebit === TypeDebitCarte.DebitSociete;

    const justifs = await this.loading(() => firstValueFrom(this.releveCarte.correspondanceJustif(montant, idNote)));
    if (insertsAtOnce) return this.insertFraisCarte(idNote, line.id);

    let group: string | null | undefined;
    if (justifs.length) {
      const choice = await this.pickers.pickCorrespondanceCarteJustif(montant, line.codeDevise ?? '', justifs);
      if (choice.role === 'select' && choice.data) {
        this.idDocGed = choice.data.gedDocId;
        this.idHacienda = choice.data.haciendaId ?? 0;
        group = choice.data.ocrGroupeNature;
      }
    }
    this.idNature = line.nature?.id ?? 0;
    if (!this.idNature && !(await this.chooseNature(group))) return false;
    this.origin = OrigineSaisieFrais.FraisCarte;
    await this.openForm();
    return true;
  }

  /** A certified receipt may be known by its own identifier alone. */
  private async fetchReceipt(idDocGed: number, idHacienda: number): Promise<Justificatif | null> {
    if (idDocGed > 0) return this.loading(() => firstValueFrom(this.justifs.getJustif(idDocGed)));
    if (!idHacienda) return null;
    return this.loading(() => firstValueFrom(this.justifs.getJustifHomologacion(idHacienda)));
  }

  /**
   * Takes the only nature of the receipt's group, or asks. False when the user turned back: without a group there is
   * nothing that the form could start from, while among those of a group it can offer the choice again.
   */
  private async chooseNature(group: string | null | undefined): Promise<boolean> {
    if (group) {
      const choice = await this.loading(() => firstValueFrom(this.frais.getNaturesOcrByCode(this.idNote, group)));
      const [only, ...others] = choice.naturesOcr?.natures ?? [];
      if (only) {
        const nature = others.length ? await this.chosen(this.pickNatureOcr(choice)) : only;
        this.idNature = nature?.id ?? 0;
        return true;
      }
    }
    const nature = await this.chosen(
      this.pickers.openPicker<Nature>({
        type: PickType.Nature,
        value: null,
        last: [],
        filterFn: (term, page) => this.filterData.filterNatures(term, this.idNote, page),
      }),
    );
    this.idNature = nature?.id ?? 0;
    return !!nature;
  }

  private async chosen<T>(closing: Promise<ModalResult<T>>): Promise<T | null> {
    const { data, role } = await closing;
    return role === 'select' ? (data ?? null) : null;
  }

  private async insertFraisCarte(idNote: number, idFraisCarte: number): Promise<boolean> {
    this.origin = OrigineSaisieFrais.FraisCarte;
    const answer = await this.loading(() => firstValueFrom(this.notes.insertFraisCarte(idNote, idFraisCarte)));
    if (answer.status === 'success') await this.openNote(idNote);
    else this.toast.error(this.errorMessage(answer.status === 'fail' ? answer.fData : null));
    return answer.status === 'success';
  }

  private async orTell(text: TextKey, work: () => Promise<boolean>): Promise<boolean> {
    try {
      return await work();
    } catch (error) {
      console.error('expense not prepared', error);
      this.toast.error(this.translate.translate(text));
      return false;
    }
  }

  private open(origin: OrigineSaisieFrais, idNote: number, idFrais = 0): Promise<void> {
    this.clear();
    Object.assign(this, { origin, idNote, idFrais });
    return this.openForm();
  }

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
