import { Injectable, computed, inject, signal } from '@angular/core';
import { type Observable, catchError, firstValueFrom, map, of, switchMap, tap } from 'rxjs';
import { HeldRecord } from '@app/core/http/held-record';
import { Loaded } from '@app/core/http/loaded';
import { Newcomer } from '@app/core/http/newcomer';
import { Unanswered } from '@app/core/http/or-stored';
import { isAnswer } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import {
  type ActionPerdiem,
  type ChoixLogement,
  CodeChampPerdiem,
  type ErreurPerdiem,
  ErreurDatePerdiem,
  type LigneEtapePerdiem,
  type LigneJourPerdiem,
  type ReponsePerdiem,
  type SaisiePerdiem,
  type TypeDeplacementPerdiem,
  TypePerDiem,
  type ZonePerdiem,
} from '@app/domain/per-diem/per-diem.records';
import { PerdiemService } from '@app/domain/per-diem/perdiem.service';
import { changeDate, changeField, computeList, hasStages, isRoundTrip, saveList } from './rules/change-lists';
import { journeyFault } from './rules/completeness';
import { withAmounts, withDayAmounts } from './rules/day-amounts';
import { dateError } from './rules/journey-dates';

const ERRORS_SHOWN = 4000;

/** What the back-end says of new dates, where it is no text of its own. */
const NOTICES: Record<string, TextKey> = {
  '7364': '7364',
  DATE_ORDRE: 'dateOrdre',
  InvalidPerDiemHeures: 'invalidPerDiemHeures',
};

/**
 * The per diem that is being entered. The back-end answers each change with a whole new one, so that they go out one at
 * a time, and the page waits for each answer. Meals, lodging and legs stay on the phone until they are computed or saved.
 */
@Injectable()
export class PerdiemStore {
  private readonly actions = inject(ActionService);
  private readonly notes = inject(ExpenseSaisieDetailsNoteService);
  private readonly service = inject(PerdiemService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  private readonly loaded = new Loaded<SaisiePerdiem>();
  private idNote = 0;
  /** 0 for a new one. */
  private idPerdiem = 0;
  private readonly newcomer = new Newcomer();
  /** What the last save told that had no answer. */
  private unanswered?: string;
  /** The remark that is there already is no change. */
  private readonly held = new HeldRecord(
    () => this.post([changeField(CodeChampPerdiem.remarque, this.remark())]),
    (answer) => this.takeHeld(answer),
  );

  readonly hasFailed = this.loaded.hasFailed;
  readonly perdiem = this.loaded.value;
  /** As it is being typed; it outlives the answers. */
  readonly remark = signal('');
  readonly lacksRemark = signal(false);
  /** The back-end has computed what is on the page. Of a German per diem that is not asked. */
  readonly isComputed = signal(false);
  /** Somebody wanted to go on without all that is needed: from then on the page says what is missing. */
  readonly showsGaps = signal(false);

  private readonly endsAtMidnight = signal(false);
  readonly dateError = computed(() => {
    const perdiem = this.perdiem();
    return this.endsAtMidnight() ? ErreurDatePerdiem.errorFinMinute0 : perdiem ? dateError(perdiem) : null;
  });
  readonly isGerman = computed(() => isGerman(this.perdiem()));

  async load(idNote: number, idPerdiem: number): Promise<void> {
    this.clear();
    this.idNote = idNote;
    this.idPerdiem = idPerdiem;
    this.unanswered = undefined;
    if (!idPerdiem) this.newcomer.expect(this.notes.frais(idNote));
    this.held.open();
    const entry = this.service.getPerdiem(idNote, idPerdiem).pipe(map(accepted));
    const perdiem = await this.loaded.load(
      idPerdiem ? entry.pipe(switchMap((saved) => this.computedAnew(saved))) : entry,
    );
    this.remark.set(perdiem?.remarqueField.value ?? '');
  }

  /** Tells later on whether the same per diem is still being entered. */
  watch(): () => boolean {
    return this.held.watch();
  }

  clear(): void {
    this.loaded.clear();
    this.held.close();
    this.remark.set('');
    for (const mark of [this.endsAtMidnight, this.isComputed, this.lacksRemark, this.showsGaps]) mark.set(false);
  }

  async setStart(date: string): Promise<void> {
    await this.send(() => [changeDate(CodeChampPerdiem.dateDebut, date)], this.onNewDates);
  }

  /** A journey cannot end at midnight: until there is another date, there is no form. */
  async setEnd(date: string): Promise<void> {
    if (date.slice(11, 16) === '00:00') {
      this.endsAtMidnight.set(true);
      return;
    }
    if (!(await this.send(() => [changeDate(CodeChampPerdiem.dateFin, date)], this.onNewDates))) return;
    const notices = (this.perdiem()?.messages ?? []).filter((message) => message !== null);
    this.tell(notices.map((message) => (NOTICES[message] ? this.translate.translate(NOTICES[message]) : message)));
  }

  async setType(type: TypeDeplacementPerdiem): Promise<void> {
    const changes = () => [
      ...(this.remark() ? [changeField(CodeChampPerdiem.remarque, this.remark())] : []),
      changeField(CodeChampPerdiem.roundTrip, type),
    ];
    await this.send(changes, withAmounts);
  }

  async setDestination({ nomZone }: ZonePerdiem): Promise<void> {
    await this.send(
      () => [changeField(CodeChampPerdiem.travelZone, nomZone)],
      (answer) => (isGerman(answer) ? withAmounts(answer) : answer),
    );
  }

  /** Changes what only the phone knows as yet. */
  edit(change: (perdiem: SaisiePerdiem) => SaisiePerdiem): void {
    this.perdiem.update((perdiem) => perdiem && change(perdiem));
    this.isComputed.set(false);
  }

  editDay(index: number, changes: Partial<LigneJourPerdiem>): void {
    this.edit((perdiem) => ({ ...perdiem, lignesJourPerdiem: replaced(perdiem.lignesJourPerdiem, index, changes) }));
  }

  editStage(index: number, changes: Partial<LigneEtapePerdiem>): void {
    this.edit((perdiem) => ({ ...perdiem, lignes: replaced(perdiem.lignes, index, changes) }));
  }

  setLodging(day: number, lodging: ChoixLogement): void {
    const field = this.perdiem()!.lignesJourPerdiem[day]!.remboursementLogementField;
    this.editDay(day, { remboursementLogementField: { ...field, value: lodging } });
    this.updateAmounts();
  }

  /** Computes on the phone: what counts for a German per diem, and an estimate for the days of an Austrian one. */
  updateAmounts(): void {
    this.perdiem.update((perdiem) => perdiem && withAmounts(perdiem));
  }

  /** The user is told what is missing, and the page marks it. */
  isJourneyComplete(): boolean {
    const fault = journeyFault(this.perdiem()!);
    this.showsGaps.set(!!fault);
    if (fault) this.toast.error(this.translate.translate(fault));
    return !fault;
  }

  async compute(): Promise<void> {
    if (!this.isJourneyComplete() || !this.hasRemark()) return;
    await this.send(
      () => computeList(this.perdiem()!, this.remark()),
      (answer) => {
        this.isComputed.set(true);
        return answer;
      },
    );
  }

  /** True once the per diem is an expense of the note. */
  async save(): Promise<boolean> {
    const perdiem = this.perdiem()!;
    // Whether a German round trip has a destination is for the back-end to say.
    const isChecked = !hasStages(perdiem) && !isRoundTrip(perdiem);
    if (!this.hasRemark() || (isChecked && !this.isJourneyComplete())) return false;
    return this.send(() => saveList(this.perdiem()!, this.remark()), undefined, true);
  }

  /** What was saved can be saved again, unless it cannot be computed any more: then the user will learn why. */
  private computedAnew(perdiem: SaisiePerdiem): Observable<SaisiePerdiem> {
    if (isGerman(perdiem)) return of(withAmounts(perdiem));
    if (!perdiem.typePerDiem || journeyFault(perdiem)) return of(perdiem);
    return this.service.change(this.idNote, computeList(perdiem, perdiem.remarqueField.value ?? '')).pipe(
      map(accepted),
      tap(() => this.isComputed.set(true)),
      catchError(() => of(perdiem)),
    );
  }

  /**
   * Sends what the page shows once it is covered, and puts the answer there before it is uncovered again: a quick thumb
   * may change something until the one and from the other on.
   */
  private async send(
    changes: () => ActionPerdiem[],
    adapt?: (answer: SaisiePerdiem) => SaisiePerdiem,
    isSave = false,
  ): Promise<boolean> {
    const answer = await this.actions.run(async () => {
      const seen = this.perdiem();
      const list = changes();
      const isNew = isSave && !this.idPerdiem;
      if (isNew) {
        await this.newcomer.known();
        const former = this.unanswered && (await this.findSaved());
        // What the last try has saved lacks what he has entered since.
        if (former && this.unanswered !== JSON.stringify(list)) throw new Unanswered();
        if (former) return former;
      }
      // What is saved must be what he sees; all other answers bring that.
      if (isSave) await this.held.settle(true);
      if (this.perdiem() !== seen) throw new Unanswered();
      const post = () => this.post(list, isSave);
      const answer = await this.held.change(post, isNew ? () => this.findSaved() : post);
      // The page may have been left, and what is saved is about to be.
      if (!answer.success || !adapt || !this.perdiem()) return answer;
      this.isComputed.set(false);
      this.perdiem.set(adapt(withLines(answer.data)));
      return answer;
    });
    if (answer && !answer.success) this.tell(answer.data.map((error) => this.textOf(error)));
    return !!answer?.success;
  }

  /** Where the save of a new per diem had no answer. */
  private async findSaved(): Promise<ReponsePerdiem | undefined> {
    const data = this.perdiem();
    return (await this.newcomer.find()) && data ? { success: true, data } : undefined;
  }

  /** What is saved the back-end holds no longer: its no after a save without an answer leads to what is stored. */
  private async post(list: ActionPerdiem[], isSave = false): Promise<ReponsePerdiem> {
    const isOpen = this.watch();
    try {
      return await firstValueFrom(this.service.change(this.idNote, list));
    } catch (error) {
      if (!isOpen()) throw error;
      if (isSave && !isAnswer(error)) this.unanswered = JSON.stringify(list);
      if (!this.unanswered || !isAnswer(error)) throw error;
      if (this.idPerdiem) void this.load(this.idNote, this.idPerdiem);
      throw new Unanswered();
    }
  }

  /** What was entered for the journey and not sent yet stays, unless it is another journey. */
  private takeHeld(answer: ReponsePerdiem): void {
    const known = this.perdiem();
    if (!answer.success || !known || isSameJourney(answer.data, known)) return;
    this.isComputed.set(false);
    this.perdiem.set(isGerman(answer.data) ? withAmounts(withLines(answer.data)) : withLines(answer.data));
  }

  private readonly onNewDates = (answer: SaisiePerdiem): SaisiePerdiem => {
    this.endsAtMidnight.set(false);
    return isGerman(answer) ? withDayAmounts(answer) : answer;
  };

  private hasRemark(): boolean {
    const { isObligatoire, isVisible } = this.perdiem()!.remarqueField;
    this.lacksRemark.set(isVisible && isObligatoire && !this.remark());
    return !this.lacksRemark();
  }

  /** Most are keys, some are texts. */
  private textOf({ datas, description }: ErreurPerdiem): string {
    const key: TextKey = description.charAt(0).toLowerCase() + description.slice(1);
    const text = this.translate.translate(key, ...(datas ?? []));
    return text === key ? description : text;
  }

  private tell(messages: string[]): void {
    void this.toast.errors(messages, ERRORS_SHOWN);
  }
}

const isGerman = (perdiem?: SaisiePerdiem): boolean => perdiem?.typePerDiem === TypePerDiem.Allemand;

const isSameJourney = (a: SaisiePerdiem, b: SaisiePerdiem): boolean =>
  (['dateDebutField', 'dateFinField', 'typeDeplacementField'] as const).every(
    (name) => a[name].value === b[name].value,
  ) && a.destinationField.value?.nomZone === b.destinationField.value?.nomZone;

const replaced = <T>(lines: readonly T[], index: number, changes: Partial<T>): T[] =>
  lines.map((line, i) => (i === index ? { ...line, ...changes } : line));

function accepted(answer: ReponsePerdiem): SaisiePerdiem {
  if (answer.success === false) throw new Error(answer.data.map(({ description }) => description).join());
  return withLines(answer.data);
}

/** A journey without dates has no lines yet, and no rules need both kinds. */
const withLines = (perdiem: SaisiePerdiem): SaisiePerdiem => ({
  ...perdiem,
  lignes: perdiem.lignes ?? [],
  lignesJourPerdiem: perdiem.lignesJourPerdiem ?? [],
});
