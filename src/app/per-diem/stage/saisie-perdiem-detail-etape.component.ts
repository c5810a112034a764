/*
 * Edits a single stage of a journey in a window of its own. It keeps no copy of the stage: the
 * store and an index come in as inputs, the signals read the stage from there, and every change
 * goes back through onChange to the store, which makes the signals follow. A new date is checked
 * against the bounds of the stage before it is passed on, while destination and lodging are
 * written as soon as they are chosen.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { ModalService } from '@app/core/overlays/modal.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { Montant } from '@app/core/records';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import { type LigneEtapePerdiem, type TypeIndemniteLogement, TypePerDiem } from '@app/domain/per-diem/per-diem.records';
import { PerdiemService } from '@app/domain/per-diem/perdiem.service';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { SelectRowComponent } from '@app/ui-kit/forms/select-row.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { AmountListComponent } from '@app/ui-kit/notes/amount-list.component';
import { DatePipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { CapInfoComponent } from '../parts/cap-info.component';
import { CountRowComponent } from '../parts/count-row.component';
import { MealCountsComponent } from '../parts/meal-counts.component';
import type { PerdiemStore } from '../perdiem.store';
import { stageBounds, withLodging } from '../rules/stages';
import { ZoneChoiceService } from '../zone-choice.service';

/** One stage of a journey: from when the traveller was where, and what he did not pay there. */
@Component({
  selector: 'app-saisie-perdiem-detail-etape',
  templateUrl: './saisie-perdiem-detail-etape.component.html',
  imports: [
    AmountListComponent,
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    CapInfoComponent,
    ChoiceRowComponent,
    CountRowComponent,
    DatePipe,
    IonButtons,
    IonContent,
    IonHeader,
    MealCountsComponent,
    SelectRowComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SaisiePerdiemDetailEtapeComponent {
  private readonly format = inject(FormatService);
  private readonly modals = inject(ModalService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly service = inject(PerdiemService);
  private readonly translate = inject(TranslateService);
  private readonly zones = inject(ZoneChoiceService);

  readonly store = input.required<PerdiemStore>();
  readonly index = input.required<number>();

  private readonly perdiem = computed(() => this.store().perdiem());
  /**
   * Undefined while no per diem is loaded or the index has no line; the handlers below count on a
   * stage being there.
   */
  protected readonly stage = computed(() => this.perdiem()?.lignes[this.index()]);
  protected readonly isPolish = computed(() => this.perdiem()?.typePerDiem === TypePerDiem.Polonais);
  protected readonly isLast = computed(() => this.index() === this.perdiem()!.lignes.length - 1);
  /**
   * Tells of the last date selected, not of the stored one: a refused date leaves the stage
   * unchanged and only turns the message on, until a date within the bounds is selected.
   */
  protected readonly isOutOfBounds = signal(false);

  /**
   * Polish journeys have their own list, so the choices change with the kind of per diem.
   */
  private readonly lodgings = computed(() => this.service.getTypesIndemniteLogement(this.isPolish()));
  protected readonly choices = computed(() =>
    this.lodgings().map(({ id, libelle }) => ({ value: id, text: libelle ?? '' })),
  );
  /**
   * The duration is shown as it stands; the two amounts stay empty until the store counts as
   * computed.
   */
  protected readonly amounts = computed(() => {
    const stage = this.stage()!;
    return [
      { label: this.translate.translate('duree'), text: stage.dureeLigneFormate },
      {
        label: this.translate.translate('perDiemBrut'),
        text: this.inBothCurrencies(stage.perdiemBrut, stage.perdiemBrutDeviseDest),
      },
      {
        label: this.translate.translate('deduction'),
        text: this.inBothCurrencies(stage.totalDeduction, stage.totalDeductionDeviseDest),
      },
    ];
  });
  protected readonly dateError = computed(() => {
    if (!this.isOutOfBounds()) return null;
    // The bounds are worked out again here, so the message names those that hold now.
    const { min, max } = stageBounds(this.perdiem()!, this.index());
    const [from, to] = [min, max].map((date) => this.format.formatDate(date, 'L LT'));
    return this.translate.translate('erreurDatePerdiemEntre', from, to);
  });

  protected onBack(): void {
    void this.ownWindow.close();
  }

  protected onChange(changes: Partial<LigneEtapePerdiem>): void {
    this.store().editStage(this.index(), changes);
  }

  protected async onPickDestination(): Promise<void> {
    const { lignes, typePerDiem } = this.perdiem()!;
    // The first stage has none before it: index 0 looks up line -1, gets undefined, and the zone
    // service falls back to its default.
    const lastZone = lignes[this.index() - 1]?.destinationField.value?.nomZone;
    const value = await this.zones.choose(typePerDiem, lastZone);
    // Turning back gives no value and changes nothing. Spreading the old field keeps whatever else
    // it holds besides the value.
    if (value) this.onChange({ destinationField: { ...this.stage()!.destinationField, value } });
  }

  protected async onChangeDate(): Promise<void> {
    const { min, max } = stageBounds(this.perdiem()!, this.index());
    const field = this.stage()!.dateEtapeField;
    // The picker is not given the bounds, so a date beyond them can be selected and has to be
    // checked afterwards.
    const { data, role } = await chooseDate(this.modals, {
      presentation: 'date-time',
      value: field.value ?? min,
      doneText: 'ok',
    });
    if (role !== 'select' || !data) return;
    // Cuts to the minute and drops seconds and any offset: "2024-05-03T14:30:27+02:00" becomes
    // "2024-05-03T14:30:00".
    const value = `${data.slice(0, 16)}:00`;
    // Compares text, which follows the order of time only as long as the bounds are written in
    // this same form. A date equal to a bound is accepted.
    this.isOutOfBounds.set(value < min || value > max);
    if (!this.isOutOfBounds()) this.onChange({ dateEtapeField: { ...field, value } });
  }

  protected onChangeRemboursementLogement(type: TypeIndemniteLogement): void {
    // The row gives only the id, but withLodging needs the whole entry; an id that is not in the
    // list changes nothing.
    const lodging = this.lodgings().find(({ id }) => id === type);
    if (lodging) this.onChange(withLodging(this.stage()!, lodging));
  }

  /** Polish amounts show what they are in the destination's money too. */
  private inBothCurrencies(amount: Montant | null, abroad: Montant | null): string {
    // An amount of zero is still shown, because the test is for a missing record and not for its
    // number.
    if (!this.store().isComputed() || !amount) return '';
    const text = ({ devise, montant }: Montant) => this.format.formatCurrency(montant, devise.code);
    // Both are shown only when the currencies differ: PLN with EUR gives two amounts, PLN with PLN
    // just the first.
    return this.isPolish() && abroad && abroad.devise.code !== amount.devise.code
      ? this.translate.translate('montant2Devises', text(amount), text(abroad))
      : text(amount);
  }
}
