/*
 * Lets the user add, remove and fill the lines among which a note is shared, for services or for
 * files, depending on the name it is given. It keeps no copy of the lines: they are derived from
 * the note in the store, and each change builds a new value from the current one and hands it back
 * there. Picker and number dialog are awaited, so the note may have changed by the time they
 * answer.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { CodeLibelle } from '@app/core/records';
import { DialogService } from '@app/core/overlays/dialog.service';
import { SecondTapsService } from '@app/core/overlays/second-taps.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import type { Eclatement } from '@app/domain/notes/saisie-note.records';
import { PickType } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { ControlErrorComponent } from '@app/ui-kit/forms/control-error.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { NoteHeaderStore } from './note-header.store';
import {
  type SplitName,
  addLine,
  changeLine,
  idOf,
  isIncomplete,
  linesOf,
  lineOf,
  readShare,
  removeLine,
} from './splits';

const TEXTS: Readonly<Record<SplitName, { add: TextKey; none: TextKey }>> = {
  serviceField: { add: 'ajoutService', none: 'noService' },
  dossier1Field: { add: 'ajoutDossier', none: 'noDossier' },
};

/** The services or files that share a note, each with its part of it. */
@Component({
  selector: 'app-split-lines',
  templateUrl: './split-lines.component.html',
  styleUrl: './split-lines.component.scss',
  imports: [ControlErrorComponent, IonButton, IonIcon, TranslatePipe],
})
export class SplitLinesComponent {
  private readonly dialogs = inject(DialogService);
  private readonly filters = inject(FilterDataService);
  private readonly format = inject(FormatService);
  private readonly picker = inject(PickerService);
  private readonly secondTaps = inject(SecondTapsService);
  private readonly store = inject(NoteHeaderStore);
  private readonly translate = inject(TranslateService);

  readonly name = input.required<SplitName>();

  /**
   * Needs a loaded note in the store.
   */
  protected readonly field = computed(() => this.store.note()![this.name()]);
  protected readonly layout = computed(() => this.store.layouts()[this.name()]);
  protected readonly lines = computed(() => linesOf(this.field().value));
  protected readonly texts = computed(() => TEXTS[this.name()]);
  /**
   * With the layout "single" both this and isLocked are false; the page then offers the plain
   * field instead.
   */
  protected readonly isOpen = computed(() => this.layout() === 'lines');
  protected readonly isLocked = computed(() => this.layout() === 'locked');

  protected readonly text = (line: Eclatement): string =>
    this.name() === 'serviceField' ? this.format.formatService(line) : this.format.formatDossier(line);

  /**
   * Gaps stay unmarked until the store asks for them, so a line just added, which has no item yet,
   * does not show an error at once.
   */
  protected readonly error = (line: Eclatement): string | null =>
    this.store.showsGaps() && this.field().isObligatoire && isIncomplete(line)
      ? this.translate.translate('fieldMandatory', this.field().libelleField)
      : null;

  protected onAdd(): void {
    this.store.setSplit(this.name(), addLine(this.field().value));
  }

  protected onRemove(index: number): void {
    // The next line moves up under the finger.
    this.secondTaps.changed();
    // The name matters when one line is left: a file drops its lines, while a service keeps one
    // with 100.
    this.store.setSplit(this.name(), removeLine(this.name(), this.field().value, index));
  }

  protected async onChoose(index: number): Promise<void> {
    const isService = this.name() === 'serviceField';
    // Items that already have a line are hidden, the one being changed included, so none can
    // appear twice. Lines without an item have the id 0 and are filtered out of that list.
    const { data, role } = await this.picker.openPicker<CodeLibelle>({
      type: isService ? PickType.Service : PickType.Dossier,
      value: null,
      last: [],
      optionalTitle: this.translate.translate(this.texts().none),
      filterFn: (term, page) =>
        isService ? this.filters.filterService(term, page) : this.filters.filterDossier1(term, page),
      idsToHide: this.lines().map(idOf).filter(Boolean),
    });
    if (role !== 'select' || !data) return;
    // Just these three are passed on, so the line keeps its share: a line with 60 still has 60
    // after another item is chosen.
    const { id, code, libelle } = lineOf(data);
    this.change(index, { id, code, libelle });
    // Read after the change, not before the picker, to see the present state. The file fills the
    // supplementary field if that is meant to start from it and is still empty; a choice made
    // there is not overwritten.
    const { initFromD1, value } = this.store.note()!.dossierSuppletifField;
    if (!isService && initFromD1 && !idOf(value)) this.store.setFile('dossierSuppletifField', data);
  }

  protected async onShare(index: number): Promise<void> {
    const header = this.translate.translate('pourcentage');
    // The present share is shown to start from. The other lines are not adjusted; whether all add
    // up to 100 is checked on saving.
    const range = { min: 0, max: 100, shown: this.lines()[index]!.affectation };
    const typed = await this.dialogs.askNumber({ header }, range, 'ok');
    // Compared with undefined, because 0 is an answer too. A fraction is cut off: 37.9 becomes 37.
    if (typed !== undefined) this.change(index, { affectation: readShare(typed) });
  }

  /** An answer that came meanwhile may have taken the line away. */
  private change(index: number, change: Partial<Eclatement>): void {
    // If two lines have become one, index 1 finds nothing and the late choice is dropped. The
    // value is read here, so changes made meanwhile to other lines are kept.
    if (this.lines()[index]) this.store.setSplit(this.name(), changeLine(this.field().value, index, change));
  }
}
