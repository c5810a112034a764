import { Injectable, computed, inject, linkedSignal, signal } from '@angular/core';
import { type Observable, firstValueFrom, forkJoin } from 'rxjs';
import { type FieldValues, withValues } from '@app/core/forms/with-values';
import { Loaded } from '@app/core/http/loaded';
import type { CodeLibelle } from '@app/core/records';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieNotesService } from '@app/domain/notes/expense-saisie-notes.service';
import type { Eclatement, SaisieNote } from '@app/domain/notes/saisie-note.records';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import type { VoyageNote } from '@app/domain/reference/reference.records';
import { FormChanges } from '@app/ui-kit/forms/form-changes';
import { DossiersService } from './dossiers.service';
import { FILES, hasEntries, keepEntries, withLevels } from './note-entries';
import { midnight } from './sauvegarde-note';
import {
  type SplitLayout,
  type SplitName,
  asOnlyLine,
  idOf,
  layoutOf,
  lineOf,
  settle,
  splitOf,
  withoutLines,
} from './splits';

/**
 * The header of a note while it is edited. Its type, date and trip go to the back-end at once, which then describes the
 * header anew; everything else waits for the save.
 */
@Injectable()
export class NoteHeaderStore {
  private readonly dossiers = inject(DossiersService);
  private readonly filters = inject(FilterDataService);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly translate = inject(TranslateService);

  private readonly loaded = new Loaded<{ note: SaisieNote; types: CodeLibelle[] }>();
  readonly hasFailed = this.loaded.hasFailed;
  readonly types = computed(() => this.loaded.value()?.types);

  readonly changes = new FormChanges<SaisieNote>();
  private readonly edited = linkedSignal<SaisieNote | undefined, SaisieNote | undefined>({
    source: this.changes.form,
    computation: (answer, previous) =>
      answer &&
      withLevels(previous?.source && previous.value ? keepEntries(previous.source, previous.value, answer) : answer),
  });
  /** The header with what the user entered. Absent until it is there to be edited. */
  readonly note = this.edited.asReadonly();

  /** An approver sees who shares the note, and leaves that as it is. */
  readonly isControl = signal(false);
  readonly layouts = computed((): Record<SplitName, SplitLayout> => {
    const [note, isControl] = [this.note(), this.isControl()];
    const layout = (name: SplitName) => (note ? layoutOf(note, name, isControl) : 'hidden');
    return { serviceField: layout('serviceField'), dossier1Field: layout('dossier1Field') };
  });

  private readonly chosen = signal<File | undefined>(undefined);
  /** The document that the save will attach. */
  readonly file = computed(() => {
    const { isVisible, isObligatoire } = this.note()?.documentJointField ?? {};
    return isVisible || isObligatoire ? this.chosen() : undefined;
  });

  /** A save was tried since the shares last changed: what is missing in them shows. */
  readonly showsGaps = signal(false);

  get isChanged(): boolean {
    return !!this.file() || hasEntries(this.changes.form()!, this.note()!);
  }

  get lacksDocument(): boolean {
    const { isObligatoire, value } = this.note()!.documentJointField;
    return isObligatoire && !value && !this.file();
  }

  /** Puts the shares in order before a save; the text says what is wrong with them. */
  settleSplit(): string | undefined {
    const name = splitOf(this.note()!);
    if (!name || !['single', 'lines'].includes(this.layouts()[name])) return undefined;
    const field = this.note()![name];
    const { problem, value } = settle(field);
    if (!problem) this.setSplit(name, value);
    this.showsGaps.set(true);
    return problem && this.translate.translate(problem, field.libelleField);
  }

  async load(idNote: number): Promise<void> {
    this.clear();
    const answer = await this.loaded.load(
      forkJoin({ note: this.notes.note(idNote), types: this.filters.filterTypesNote() }),
    );
    if (answer) this.changes.open(answer.note);
  }

  clear(): void {
    this.changes.clear();
    // No entry may pass to the next note, even if nobody reads this one in between.
    this.edited.set(undefined);
    this.loaded.clear();
    this.chosen.set(undefined);
    this.showsGaps.set(false);
  }

  enter(values: FieldValues<SaisieNote>): void {
    this.edited.update((note) => note && withValues(note, values));
  }

  setTypeNote(type: CodeLibelle | null): void {
    this.enter({ typeNoteField: type });
    this.showsGaps.set(false);
    if (type) this.send(() => this.notes.setTypeNote(idOf(type)));
  }

  setDate(date: string): void {
    const day = midnight(date);
    this.enter({ dateField: day });
    this.send(() => this.notes.setDate(day));
  }

  setVoyage(voyage: VoyageNote | null): void {
    this.enter({ missionField: voyage });
    this.send(() => this.notes.setVoyage(idOf(voyage)));
  }

  setService(service: CodeLibelle | null): void {
    this.enter({ serviceField: service && asOnlyLine(service) });
  }

  setDossier1(dossier: CodeLibelle | null): void {
    const { dossier2Field, dossierSuppletifField } = this.note()!;
    this.setSplit('dossier1Field', dossier && withoutLines(dossier));
    this.enter({ dossier2Field: null, dossier3Field: null });
    if (dossierSuppletifField.initFromD1) this.setFile('dossierSuppletifField', dossier);
    if (!dossier || !dossier2Field.isObligatoire) return;
    this.propose(this.dossiers.defaultDossier2(idOf(dossier)), (found) => this.setDossier2(found));
  }

  setDossier2(dossier: CodeLibelle | null): void {
    this.setFile('dossier2Field', dossier);
    this.enter({ dossier3Field: null });
    if (!dossier || !this.note()!.dossier3Field.isObligatoire) return;
    this.propose(this.dossiers.defaultDossier3(idOf(dossier)), (found) => this.setFile('dossier3Field', found));
  }

  setFile(name: 'dossier2Field' | 'dossier3Field' | 'dossierSuppletifField', dossier: CodeLibelle | null): void {
    this.enter({ [name]: dossier && lineOf(dossier) });
  }

  /** The files of the lower levels belong to the main one. */
  setSplit(name: SplitName, split: Eclatement | null): void {
    this.showsGaps.set(false);
    const isOther = name === 'dossier1Field' && idOf(split) !== idOf(this.note()!.dossier1Field.value);
    this.enter({ [name]: split, ...(isOther && { dossier2Field: null, dossier3Field: null }) });
  }

  attach(file: File): void {
    this.chosen.set(file);
  }

  detach(): void {
    this.chosen.set(undefined);
    this.enter({ documentJointField: null });
  }

  private send(change: () => Observable<SaisieNote>): void {
    void this.changes.run(change);
  }

  /** A level that cannot stay empty starts with the company's usual file, unless the user was faster. A save waits. */
  private propose(usual: Observable<{ data?: CodeLibelle | null }>, take: (dossier: CodeLibelle) => void): void {
    const files = () => FILES.map((name) => this.note()?.[name].value);
    const before = files();
    void this.changes.run(async () => {
      // Without an answer he chooses himself.
      const { data } = await firstValueFrom(usual).catch(() => ({ data: null }));
      if (data && files().every((file, index) => file === before[index])) take(data);
      return (known) => known;
    });
  }
}
