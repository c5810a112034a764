import { Injectable, computed, inject, signal } from '@angular/core';
import { FormGroup, FormRecord } from '@angular/forms';
import { type Observable, firstValueFrom, map, tap } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import { Newcomer } from '@app/core/http/newcomer';
import { Unanswered } from '@app/core/http/or-stored';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieFraisService } from '@app/domain/expense-form/expense-saisie-frais.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import {
  ChampFrais,
  type EditContext,
  OrigineSaisieFrais,
  type SaisieFrais,
} from '@app/domain/expense-form/saisie-frais.records';
import { dayOf } from '@app/domain/format/local-date';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import { ExpenseSaisieNotesService } from '@app/domain/notes/expense-saisie-notes.service';
import { FormChanges } from '@app/ui-kit/forms/form-changes';
import { FieldsInViewService } from './fields-in-view.service';
import { hasOtherEntries } from './rules/has-other-entries';
import { hasOtherParts } from './rules/has-other-parts';
import { isPrefilled } from './rules/prefilled-remark';
import { withoutReplaced } from './rules/visible-fields';

/** After these the form may ask for quite other things: the page is covered until it does. */
const COVERING = [
  ChampFrais.Date,
  ChampFrais.MontantRemboursable,
  ChampFrais.Nature,
  ChampFrais.NoJustificatif,
  ChampFrais.Pays,
  ChampFrais.Time,
];

/** These add a receipt, or take one away. */
const RECEIPTS = [ChampFrais.GedJustifExist, ChampFrais.justifHomologacion, ChampFrais.JustifRemove];

/** These expenses are new to the back-end: it has nothing to put back when the user gives them up. */
const NEW = [
  OrigineSaisieFrais.New,
  OrigineSaisieFrais.IndemKilo,
  OrigineSaisieFrais.Dupliquer,
  OrigineSaisieFrais.DupliquerCalendaire,
  OrigineSaisieFrais.FraisRefuse,
];

const receiptsOf = ({ justificatifField }: SaisieFrais): number[] =>
  (justificatifField?.value ?? []).map(({ id }) => id);

/** The expense in the form, as the back-end knows it, and the way of every change to it. */
@Injectable()
export class ExpenseFormStore {
  private readonly details = inject(ExpenseSaisieDetailsNoteService);
  private readonly dialogs = inject(DialogService);
  private readonly inView = inject(FieldsInViewService);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly service = inject(ExpenseSaisieFraisService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  readonly form = new FormGroup({ zu: new FormRecord({}) });
  readonly changes = new FormChanges<SaisieFrais>({ ask: (known) => this.ask(known), hasOtherEntries, hasOtherParts });
  /** Absent until it is loaded. */
  readonly frais = this.changes.form;

  /** How the form was opened, and for which note. */
  readonly origin = signal(OrigineSaisieFrais.New);
  readonly idNote = signal(0);
  readonly isControl = computed(() => this.origin() === OrigineSaisieFrais.EditControle);

  private readonly loaded = new Loaded<SaisieFrais>();
  readonly hasFailed = this.loaded.hasFailed.asReadonly();
  private edited?: Omit<EditContext, 'outputJustificatifs'>;
  /** The note does not have it yet. */
  isNew = false;
  private readonly newcomer = new Newcomer();

  /** Opens the expense that was prepared. False when it could not be had. */
  async load(): Promise<boolean> {
    this.leave();
    this.changes.clear();
    const { idNote, origin } = this.preload;
    this.idNote.set(idNote);
    this.origin.set(origin);
    const frais = await this.loaded.load(this.request(origin));
    if (!frais) return false;

    this.edited = NEW.includes(origin)
      ? undefined
      : { isEdit: true, idNote, idFrais: frais.idFrais, inputJustificatifs: receiptsOf(frais) };
    this.isNew = !frais.idFrais || origin === OrigineSaisieFrais.FraisRefuse;
    if (this.isNew) this.newcomer.expect(this.details.frais(idNote));
    this.changes.open(withoutReplaced(frais));
    if (this.edited && !frais.isValidDate) this.tellError(frais);
    if (isPrefilled(frais.remarqueField)) this.tellRemark('champsACompleter');
    return true;
  }

  /** Nothing more is sent from here on: the next expense is edited in the same place. */
  leave(): void {
    this.loaded.clear();
    this.changes.close();
    this.edited = undefined;
  }

  /** The receipts that the expense had and has, where the back-end wants to know; only while the form is open. */
  context(): EditContext | undefined {
    const frais = this.frais();
    return this.edited && frais && { ...this.edited, outputJustificatifs: receiptsOf(frais) };
  }

  /** The expense as it is held: the remark that is there already is no change. */
  ask({ remarqueField }: SaisieFrais): Promise<SaisieFrais> {
    return firstValueFrom(this.send(ChampFrais.Remarque, remarqueField?.value ?? ''));
  }

  /** To be awaited before the expense is saved. */
  async known(): Promise<void> {
    if (this.isNew) await this.newcomer.known();
  }

  /**
   * Whether the expense was saved, where the back-end holds it no longer: it may also have dropped it. One that was there
   * before is opened again, and the user sees what is stored, unless that is what he has entered.
   */
  async isStored(): Promise<boolean> {
    if (this.isNew) return !!(await this.newcomer.find());
    const stored = withoutReplaced(await firstValueFrom(this.service.getSaisieFrais()));
    if (!hasOtherEntries(stored, this.frais()!)) return true;
    this.changes.open(stored);
    throw new Unanswered();
  }

  /** Resolves once the back-end has answered, true when it has taken the change. A flat rate has no field to name. */
  async change(field: ChampFrais | null, value: unknown): Promise<boolean> {
    const newValue = field === ChampFrais.Date && typeof value === 'string' ? dayOf(value) : value;
    // Another nature has zones of its own, under the same numbers: what was typed in the old ones is not for them.
    if (field === ChampFrais.Nature) this.form.setControl('zu', new FormRecord({}));
    const isReceipt = !!field && RECEIPTS.includes(field);
    const send = () =>
      this.changes.run(
        () =>
          this.send(field, newValue).pipe(
            tap((answer) => this.tellError(answer)),
            // Only the user has a say in the town.
            map((answer) => (field === ChampFrais.City ? (known) => withTown(known, newValue) : answer)),
          ),
        isReceipt,
      );
    const isTaken = await (field && COVERING.includes(field) ? this.dialogs.during(send) : send());
    this.inView.follow(field);
    return isTaken;
  }

  /** For what is chosen from a list; null for no choice. */
  choose(field: ChampFrais, item: { id?: number } | null): void {
    void this.change(field, item?.id ?? null);
  }

  /** For guests and VAT lines, whose changes have calls of their own, answered by the whole form. */
  take(call: (known: SaisieFrais) => Observable<SaisieFrais>): Promise<boolean> {
    return this.changes.run((known) => call(known).pipe(map(withoutReplaced)), true);
  }

  tellRemark(text: 'champsACompleter' | 'vousDevezRenseignerLaZone'): void {
    this.toast.error(`${this.translate.translate(text)} ${this.translate.translate('remarque')}`);
  }

  private send(field: ChampFrais | null, newValue: unknown): Observable<SaisieFrais> {
    return this.service.onChangeValue(field, newValue).pipe(map(withoutReplaced));
  }

  private request(origin: OrigineSaisieFrais): Observable<SaisieFrais> {
    const { idNote, idFrais, idFraisRefuse } = this.preload;
    switch (origin) {
      case OrigineSaisieFrais.New:
      case OrigineSaisieFrais.IndemKilo:
        return this.service.newFrais(idNote).pipe(map(({ frais }) => frais));
      case OrigineSaisieFrais.Dupliquer:
      case OrigineSaisieFrais.DupliquerCalendaire:
        return this.service.dupliquer(idNote, idFrais);
      case OrigineSaisieFrais.FraisRefuse:
        return this.notes.insertFraisRefuseById(idNote, idFraisRefuse);
      default:
        return this.service.getSaisieFrais();
    }
  }

  private tellError({ errorMessages }: SaisieFrais): void {
    if (errorMessages?.[0]) this.toast.error(errorMessages[0]);
  }
}

const withTown = (frais: SaisieFrais, value: unknown): SaisieFrais => ({
  ...frais,
  cityField: frais.cityField && { ...frais.cityField, value: value as string },
});
