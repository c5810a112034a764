/*
 * Connects the controls of the vehicle form to the VehicleFormStore that the page provides, and
 * keeps no form values of its own. Each handler turns what the user picked into the value the form
 * stores, a full choice record or a date string. A field that stands alone then goes through
 * store.change, while one that shows, hides or requires others goes through store.apply with a
 * function from vehicle-rules. The date handlers need a loaded form.
 */
import { Component, booleanAttribute, inject, input } from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import type { FieldConfig } from '@app/core/forms/field-config';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import { dayOf } from '@app/domain/format/local-date';
import { PickerService } from '@app/domain/picking/picker.service';
import type { Choix, GenreVehicule } from '@app/domain/vehicles/vehicule-personnel.records';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { CheckRowComponent } from '@app/ui-kit/forms/check-row.component';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { ControlErrorComponent } from '@app/ui-kit/forms/control-error.component';
import { writeDecimal } from '@app/ui-kit/forms/decimal';
import { SelectRowComponent } from '@app/ui-kit/forms/select-row.component';
import { TextRowComponent } from '@app/ui-kit/forms/text-row.component';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CarteGriseComponent } from './carte-grise.component';
import { AutresPersonnesComponent } from './autres-personnes.component';
import {
  PUISSANCES_FISCALES,
  PUISSANCES_FISCALES_MOTO,
  carburantEntry,
  genres,
  typesReception,
} from './vehicle-choices';
import { VehicleFormStore } from './vehicle-form.store';
import { withDateCirculation, withGenre, withPasTauxCO2Renseigne, withTypeReception } from './vehicle-rules';

/**
 * Rows carry only an id and a text, so a handler that needs the whole record has to look it up
 * again by its id.
 */
const rows = (choices: readonly Choix[]) => choices.map(({ id, libelle }) => ({ value: id, text: libelle ?? '' }));

/** All that is known of a personal vehicle, to be changed or only to be read. */
@Component({
  selector: 'app-vehicle-form',
  templateUrl: './vehicle-form.component.html',
  styleUrl: './vehicle-form.component.scss',
  imports: [
    AutresPersonnesComponent,
    CarteGriseComponent,
    CheckRowComponent,
    ChoiceRowComponent,
    ControlErrorComponent,
    DayPipe,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    SelectRowComponent,
    TextRowComponent,
    TranslatePipe,
  ],
})
export class VehicleFormComponent {
  private readonly format = inject(FormatService);
  private readonly modals = inject(ModalService);
  private readonly picker = inject(PickerService);
  private readonly translate = inject(TranslateService);
  protected readonly store = inject(VehicleFormStore);

  readonly canDeleteCG = input.required<boolean>();
  /**
   * With booleanAttribute the bare attribute in a template counts as true.
   */
  readonly readOnly = input(false, { transform: booleanAttribute });

  /**
   * Kept beside the rows made from it because onGenre needs the full record. The initializer uses
   * this.translate, so it must stay below that field.
   */
  private readonly choixGenres = genres(this.translate);
  protected readonly genres = rows(this.choixGenres);
  protected readonly puissances = rows(PUISSANCES_FISCALES);
  protected readonly puissancesMoto = rows(PUISSANCES_FISCALES_MOTO);
  protected readonly receptions = typesReception(this.translate);

  protected readonly PUISSANCES_FISCALES = PUISSANCES_FISCALES;
  protected readonly PUISSANCES_FISCALES_MOTO = PUISSANCES_FISCALES_MOTO;

  /**
   * A read-only form locks every field; otherwise the configuration of the field decides.
   */
  protected isLocked({ isModifiable }: FieldConfig): boolean {
    return this.readOnly() || !isModifiable;
  }

  /** Who may not type learns what would stand there. */
  protected hint({ legendeField }: { legendeField?: string | null }): string | null {
    return this.readOnly() ? (legendeField ?? '') : null;
  }

  /**
   * A number is written out as a decimal, and that includes 0. A string is text still being typed
   * and comes back untouched, so a half-written figure is not changed under the user's hands; null
   * gives an empty text.
   */
  protected rateText(rate: number | string | null): string {
    return typeof rate === 'number' ? writeDecimal(rate) : (rate ?? '');
  }

  protected async pickDateCirculation(): Promise<void> {
    // The assertion holds only once the form is loaded, since value() has nothing to give before
    // that.
    const { value } = this.store.form.value()!.dateCirculationField;
    const { data, role } = await chooseDate(this.modals, { presentation: 'date', value });
    // Leaving the calendar without a day keeps the old date. Unlike the date in pickDateSortie,
    // this one cannot be emptied here.
    if (role !== 'select' || !data) return;
    // The calendar may give the present time with the day.
    const date = `${dayOf(data)}T00:00:00`;
    // The date decides whether a CO₂ rate is asked for, so it goes through its rule and not
    // through store.change.
    this.store.apply((form) => withDateCirculation(form, date), 'dateCirculationField');
  }

  protected async pickDateSortie(): Promise<void> {
    const { value } = this.store.form.value()!.dateSortieField;
    const { data, role } = await chooseDate(this.modals, {
      presentation: 'date',
      value: value && dayOf(value),
      canClear: true,
      doneText: 'ok',
    });
    // Done without a day means that the date was cleared, which is stored as null. Any other role
    // leaves the form as it was.
    if (role === 'select') this.store.change({ dateSortieField: data ? `${dayOf(data)}T00:00:00Z` : null });
  }

  protected async pickTypeCarburant(): Promise<void> {
    const { data } = await this.picker.openPicker(carburantEntry(this.format));
    // A picker closed without a choice gives no data, and the fuel stays.
    if (data) this.store.change({ typeCarburantField: data });
  }

  protected onGenre(id: GenreVehicule): void {
    // The lookup finds a record as long as the id comes from the rows, which are made from the
    // same list.
    const genre = this.choixGenres.find((each) => each.id === id)!;
    this.store.apply((form) => withGenre(form, genre), 'genreField');
  }

  protected onTypeReception(id: unknown): void {
    // The id arrives untyped, so one that matches no entry is ignored instead of being asserted.
    const type = this.receptions.find((each) => each.id === id);
    if (type) this.store.apply((form) => withTypeReception(form, type), 'typeReceptionField');
  }

  /**
   * The tick also shows or hides the rate, hence the rule in place of a plain change of value.
   */
  protected onSansTaux(isTicked: boolean): void {
    this.store.apply((form) => withPasTauxCO2Renseigne(form, isTicked));
  }
}
