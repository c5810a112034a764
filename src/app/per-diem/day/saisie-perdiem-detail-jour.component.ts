/*
 * Shows and edits one day of the per diem in the store that the opener passes in. The signals
 * derive the day, its date and its amounts from the store and the index, so an edit made here or
 * in the leg editor shows without being copied back. Deductions and lodging reach the store as
 * soon as they are chosen; there is no saving step, and going back only closes the window. A round
 * trip that is neither German nor computed has its amounts worked out on opening.
 */
import { ChangeDetectionStrategy, Component, type OnInit, computed, inject, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TranslateService } from '@app/core/texts/translate.service';
import type { LigneJourPerdiem, TypeIndemniteLogement } from '@app/domain/per-diem/per-diem.records';
import { FormatService } from '@app/domain/format/format.service';
import { PerdiemService } from '@app/domain/per-diem/perdiem.service';
import { SelectRowComponent } from '@app/ui-kit/forms/select-row.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { AmountListComponent } from '@app/ui-kit/notes/amount-list.component';
import { negative } from '@app/ui-kit/notes/consultation/perdiem-days';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { CapInfoComponent } from '../parts/cap-info.component';
import { MealTogglesComponent } from '../parts/meal-toggles.component';
import type { PerdiemStore } from '../perdiem.store';
import { dateOf, isRoundTrip } from '../rules/change-lists';
import { LegEditorComponent } from './leg-editor.component';

/** One day of a per diem: what it brings, the night, the meals and, with several destinations, its legs. */
@Component({
  selector: 'app-saisie-perdiem-detail-jour',
  templateUrl: './saisie-perdiem-detail-jour.component.html',
  styleUrl: './saisie-perdiem-detail-jour.component.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    CapInfoComponent,
    DayPipe,
    IonButtons,
    IonContent,
    IonHeader,
    LegEditorComponent,
    AmountListComponent,
    MealTogglesComponent,
    SelectRowComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SaisiePerdiemDetailJourComponent implements OnInit {
  private readonly format = inject(FormatService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly translate = inject(TranslateService);

  readonly store = input.required<PerdiemStore>();
  readonly index = input.required<number>();

  protected readonly perdiem = computed(() => this.store().perdiem());
  /**
   * Undefined without a per diem or with an index past the last day. The date and the amounts
   * assert that it is there, so they may be read only when it is.
   */
  protected readonly day = computed(() => this.perdiem()?.lignesJourPerdiem[this.index()]);
  /**
   * Of three days, the one with index 2 is the last.
   */
  protected readonly isLast = computed(() => this.index() === this.perdiem()!.lignesJourPerdiem.length - 1);
  protected readonly isRoundTrip = computed(() => isRoundTrip(this.perdiem()!));
  protected readonly date = computed(() => dateOf(this.perdiem()!, this.day()!));
  /** Of a round trip, the back-end's amount is there only once an Austrian one is computed; until then the phone's shows. */
  protected readonly gross = computed(() =>
    this.isRoundTrip() && (this.store().isGerman() || !this.store().isComputed())
      ? this.day()!.montantPerDiem
      : this.day()!.indemniteJour,
  );
  /**
   * Being computed, both texts follow when a deduction or updateAmounts changes the day. The gross
   * line shows montantPerDiem for a German round trip and indemniteJour for a journey with several
   * destinations.
   */
  protected readonly amounts = computed(() => {
    const currency = this.perdiem()!.codeDeviseSociete;
    return [
      {
        label: this.translate.translate('perDiemDeductionJour'),
        text: this.format.formatCurrency(negative(this.day()!.deductionJour), currency),
      },
      {
        label: this.translate.translate('perDiemBrutJour'),
        text: this.format.formatCurrency(this.gross(), currency),
      },
    ];
  });
  /**
   * Has to stand above choices, which is built from it, because fields are initialised in the
   * order they are written.
   */
  private readonly lodgings = inject(PerdiemService).getTypesIndemniteLogement(false);
  /**
   * The row works with ids only. A type without a libelle still gets a choice, with an empty text.
   */
  protected readonly choices = this.lodgings.map(({ id, libelle }) => ({ value: id, text: libelle ?? '' }));

  /** An Austrian round trip that still has to be computed is estimated; amounts of the back-end stay. */
  ngOnInit(): void {
    // Required inputs can first be read here; while the fields are being initialised Angular has
    // not set them yet, and reading one would throw.
    const store = this.store();
    if (!store.isGerman() && this.isRoundTrip() && !store.isComputed()) store.updateAmounts();
  }

  protected onBack(): void {
    // The promise is not awaited, as nothing follows it. The days form opens this window with a
    // canDismiss check, which refuses to let it go while a leg has a fault.
    void this.ownWindow.close();
  }

  protected onCheckDeduction(changes: Partial<LigneJourPerdiem>): void {
    // Stored before the amounts are updated, because updateAmounts is handed nothing and works on
    // what the store holds.
    this.store().editDay(this.index(), changes);
    this.store().updateAmounts();
  }

  protected onChangeRemboursementLogement(type: TypeIndemniteLogement): void {
    // The row gives back an id, but setLodging takes the whole record, hence the search. An id
    // that is not in the list leaves the day as it was.
    const lodging = this.lodgings.find(({ id }) => id === type);
    if (lodging) this.store().setLodging(this.index(), lodging);
  }
}
