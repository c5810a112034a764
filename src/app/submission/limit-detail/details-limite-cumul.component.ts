/*
 * Loads one exceeded limit by its id and turns it into an alert and a list of labelled rows.
 * Entering the view starts the load, or closes the window when there is no id. The answer lands in
 * `detail`, and `alert`, `rows` and `isLoading` are all computed from it, so nothing has to be
 * refreshed by hand. Alert and totals both get their numbers from `figure`, which picks the amount
 * or the count according to the type of the limit.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { Loaded } from '@app/core/http/loaded';
import { OwnWindow } from '@app/core/overlays/own-window';
import { escapeHtml } from '@app/core/texts/html';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { LimitesEnCumulService } from '@app/domain/approval/limites-en-cumul.service';
import { type DetailLimiteCumul, TypeLimiteCumul } from '@app/domain/approval/limits.records';
import { TypeDepassement } from '@app/domain/approval/type-depassement';
import { FormatService } from '@app/domain/format/format.service';
import { NOTE_STEPS } from '@app/domain/format/state-texts';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { CurrencyFormatPipe, DayPipe, NatureFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent, TypeAlert } from '@app/ui-kit/widgets/alert.component';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';

/**
 * Partial on purpose of its type: a `typeDepassement` without an entry gives an alert with neither
 * title nor type, but still with its description.
 */
const TITLES: Readonly<Partial<Record<TypeDepassement, { text: TextKey; type: TypeAlert }>>> = {
  [TypeDepassement.Avertissant]: { text: 'depassementDeLimiteAvertissante', type: TypeAlert.warning },
  [TypeDepassement.Bloquant]: { text: 'depassementDeLimiteBloquante', type: TypeAlert.critical },
};

/** One cumulative limit that is exceeded: what it allows, how much was spent, and on what. */
@Component({
  selector: 'app-details-limite-cumul',
  templateUrl: './details-limite-cumul.component.html',
  styleUrl: './details-limite-cumul.component.scss',
  imports: [
    AlertComponent,
    BackToolbarComponent,
    BadgeComponent,
    BandeauTravaillerPourComponent,
    CurrencyFormatPipe,
    DayPipe,
    IonContent,
    IonHeader,
    IonProgressBar,
    LoadFailedComponent,
    NatureFormatPipe,
    TranslatePipe,
  ],
})
export class DetailsLimiteCumulComponent {
  /**
   * The default 0 counts as "no limit" in `ionViewWillEnter`, so a real id has to be other than 0.
   */
  readonly idLimiteVal = input(0);

  private readonly format = inject(FormatService);
  private readonly limites = inject(LimitesEnCumulService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly translate = inject(TranslateService);

  /**
   * Repeated as members because a template can only reach what its class exposes, not the imports
   * of the module.
   */
  protected readonly NOTE_STEPS = NOTE_STEPS;
  protected readonly TypeLimiteCumul = TypeLimiteCumul;

  protected readonly detail = new Loaded<DetailLimiteCumul>();
  /**
   * Derived from the other two states instead of being kept as a flag: it ends as soon as there is
   * a value or a failure, and a value still held keeps it false during a further load.
   */
  protected readonly isLoading = computed(() => !this.detail.value() && !this.detail.hasFailed());
  /**
   * Undefined until there is a value, so the template has to allow for a missing alert.
   */
  protected readonly alert = computed(() => {
    const detail = this.detail.value();
    return detail && this.alertOf(detail);
  });
  protected readonly rows = computed(() => {
    const detail = this.detail.value();
    return detail ? this.rowsOf(detail) : [];
  });

  /**
   * Ionic calls this at each entry, also when a cached page is shown again, so the id is checked
   * and the detail asked for each time.
   */
  ionViewWillEnter(): void {
    // A link to this screen names no limit.
    if (this.idLimiteVal()) this.load();
    else this.onBack();
  }

  /**
   * The promise is not awaited: the outcome is read from the signals of `detail`. The id is read
   * at the time of the call, so calling again asks for the current limit.
   */
  protected load(): void {
    void this.detail.load(this.limites.detailsByIdVal(this.idLimiteVal()));
  }

  protected onBack(): void {
    void this.ownWindow.close();
  }

  private alertOf(detail: DetailLimiteCumul) {
    const title = TITLES[detail.typeDepassement];
    // In the unit of the limit: 30 with 'EUR' for `Montant`, the plain text '3' for `Nombre` or
    // `Occurrence`, nothing for `Aucun`.
    const excess = this.figure(detail, detail.montantDepassement, detail.nombreDepassement);
    return {
      type: title?.type,
      // The card reads its texts as markup.
      title: title && `${this.translate.translate(title.text)} (${escapeHtml(detail.limite)})`,
      description: `${this.translate.translate('deXValeur')} ${excess}`,
    };
  }

  /**
   * Builds every possible row first and drops the empty ones at the end, so the order stays fixed
   * whatever is missing.
   */
  private rowsOf(detail: DetailLimiteCumul): { label: TextKey; value: string }[] {
    const text = (key: TextKey) => this.translate.translate(key);
    const day = (date: string) => this.format.formatDay(date);
    // Decides the labels only. It has to agree with the test in `figure`, or a count would stand
    // under the label of an amount.
    const isAmount = detail.typeLimite === TypeLimiteCumul.Montant;
    // Each entry holds the label for amounts, the label for counts, then the two values in the
    // same order. With 10 and 1 in the first entry, a limit on amounts shows 10 as currency under
    // 'montantAvertissant', the others show '1' under 'nombreAvertissant'.
    const totals: [TextKey, TextKey, number, number][] = [
      ['montantAvertissant', 'nombreAvertissant', detail.montantAvertissant, detail.nombreAvertissant],
      ['montantBloquant', 'nombreBloquant', detail.montantBloquant, detail.nombreBloquant],
      ['montantCumule', 'nombreCumule', detail.montantCumule, detail.nombreCumule],
    ];
    // The final filter tests texts, not numbers: a count of 0 has become '0' and keeps its row,
    // while the empty texts of an `Aucun` limit remove all three totals.
    return [
      { label: 'nature', value: detail.listeNatures.map((each) => this.format.formatNature(each)).join(' - ') },
      { label: 'axe', value: detail.valeurAxe || text('aucunAxe') },
      { label: 'periode', value: this.format.formatTypePeriodeLimiteEnCumul(detail.typePeriode) },
      { label: 'date', value: `${text('du')} ${day(detail.debutPeriode)} ${text('au')} ${day(detail.finPeriode)}` },
      ...totals.map(([amountLabel, countLabel, amount, count]) => ({
        label: isAmount ? amountLabel : countLabel,
        value: this.figure(detail, amount, count),
      })),
    ].filter(({ value }) => value);
  }

  /** What the limit adds up: amounts, or how many there were. */
  private figure({ codeDeviseSoc, typeLimite }: DetailLimiteCumul, amount: number, count: number): string {
    // `Occurrence` is not named here and falls through to the count, like `Nombre`.
    if (typeLimite === TypeLimiteCumul.Montant) return this.format.formatCurrency(amount, codeDeviseSoc);
    return typeLimite === TypeLimiteCumul.Aucun ? '' : String(count);
  }
}
