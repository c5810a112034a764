/*
 * Holds a note with its expenses and derives the rest from that pair: the sorted list, its split
 * into two sections, and the need for odometer readings. The page calls load on entry and leave on
 * the way out, while templates read the signals. The chosen order goes to storage together with
 * the note's id.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { type Observable, forkJoin } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import type { SortState } from '@app/core/sort-state';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';
import { ExpenseControleNotesService } from '@app/domain/approval/expense-controle-notes.service';
import { anomaliesByFrais } from '@app/domain/notes/anomalies';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import type { Frais } from '@app/domain/notes/frais.records';
import type { Note } from '@app/domain/notes/notes.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';

const NO_RECEIPT = 2;

/** The note that an approver looks at: what needs his eye apart from the rest, and in the order that he chose for it. */
@Injectable()
export class ControlledNoteStore {
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly controle = inject(ExpenseControleNotesService);
  private readonly details = inject(ExpenseSaisieDetailsNoteService);
  private readonly storage = inject(StorageService);

  /**
   * One holder for both, so that the note and its expenses appear together and anomalies can be
   * matched at once.
   */
  private readonly loaded = new Loaded<{ note: Note; frais: Frais[] }>();
  readonly hasFailed = this.loaded.hasFailed.asReadonly();
  readonly note = computed(() => this.loaded.value()?.note);

  readonly sort = signal<SortState>({ active: 'date', direction: 'desc' });
  readonly nonConformeDeplie = signal(true);
  readonly conformeDeplie = signal(false);

  /**
   * Stays undefined until the pair is loaded, which lets templates tell loading from a note
   * without expenses. The two sections below fall back to an empty array instead.
   */
  readonly frais = computed(() => {
    const loaded = this.loaded.value();
    return loaded && this.details.sort(loaded.frais, this.sort());
  });
  private readonly anomalies = computed(() => anomaliesByFrais(this.note()?.safsSurNote));
  readonly fraisNonConforme = computed(() => this.frais()?.filter((frais) => !this.isConforme(frais)) ?? []);
  readonly fraisConforme = computed(() => this.frais()?.filter((frais) => this.isConforme(frais)) ?? []);
  /** Distances whose odometer readings the type of note asks for. */
  readonly hasRelevesCompteurs = computed(
    () =>
      (this.note()?.typeNote.typeDisplayCompteurVehicule ?? 0) > 0 &&
      !!this.frais()?.some(({ isSaisieKm }) => isSaisieKm),
  );

  async load(idNote: number, frais: Observable<Frais[]>): Promise<void> {
    this.compteurs.enterNote(idNote);
    // Both keys are read before onSort overwrites them below.
    const [lastSort, lastNote] = await Promise.all(['lastSort', 'lastNote'].map((key) => this.storage.get(key)));
    const sort = parseStored<SortState | null>(lastSort ?? null, null);
    // A stored order counts if it was kept for this very note and names a column: with lastNote
    // '12' it applies to note 12, while note 13 keeps the current order.
    this.onSort(idNote, lastNote === String(idNote) && sort?.active ? sort : this.sort());
    // forkJoin emits once both sources have completed and fails if either does, so the observable
    // of expenses that is passed in has to complete.
    const isThere = await this.loaded.load(forkJoin({ note: this.controle.note(idNote), frais }));
    // The conforming section starts folded; when it is the only one, it is opened so that the page
    // does not look empty.
    if (isThere && !this.fraisNonConforme().length) this.conformeDeplie.set(true);
  }

  leave(): void {
    this.loaded.drop();
  }

  /** The order is kept for the last note alone. */
  onSort(idNote: number, sort: SortState): void {
    this.sort.set(sort);
    void this.storage.set('lastSort', JSON.stringify(sort));
    void this.storage.set('lastNote', String(idNote));
  }

  /**
   * A single reason is enough to move an expense to the first section: an overrun of its own, a
   * cumulative one, the NO_RECEIPT type, or an anomaly recorded on the note under its id.
   */
  private isConforme({ id, typDepas, typeDepassementLimiteCumul, typeJustificatif }: Frais): boolean {
    return !typDepas && !typeDepassementLimiteCumul && typeJustificatif !== NO_RECEIPT && !this.anomalies().has(id);
  }
}
