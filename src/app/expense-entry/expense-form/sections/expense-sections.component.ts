/*
 * Lays out the sections of one expense, which the parent passes in as `frais`. The component keeps
 * no state of its own: it computes two flags and otherwise lends its template the form store, the
 * receipts and the zones, which are provided further up. A tap on the remark is handed back to the
 * parent through `remarkTap`.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ChampFrais, OrigineSaisieFrais, type SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { BadgeAbsenceComponent } from '@app/ui-kit/badges/badge-absence.component';
import { FormControlsModule } from '../../../ui-kit/controls/form-controls.module';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent, TypeAlert } from '@app/ui-kit/widgets/alert.component';
import { ExpenseFormStore } from '../expense-form.store';
import { ExpenseReceiptsService } from '../expense-receipts.service';
import { lacksAddress } from '../rules/visible-fields';
import { ZonesService } from '../zones.service';
import { AmountsComponent } from './amounts.component';
import { DistanceCalculatorComponent } from './distance-calculator.component';
import { GuestsComponent } from './guests.component';
import { PlainFieldComponent } from './plain-field.component';

/** The fields of an expense, in their order. Which of them it has is the back-end's to say. */
@Component({
  selector: 'app-expense-sections',
  templateUrl: './expense-sections.component.html',
  styleUrl: './expense-sections.component.scss',
  imports: [
    AlertComponent,
    AmountsComponent,
    BadgeAbsenceComponent,
    DayPipe,
    DistanceCalculatorComponent,
    FormControlsModule,
    GuestsComponent,
    IonIcon,
    PlainFieldComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ExpenseSectionsComponent {
  protected readonly receipts = inject(ExpenseReceiptsService);
  protected readonly store = inject(ExpenseFormStore);
  protected readonly zones = inject(ZonesService);

  readonly frais = input.required<SaisieFrais>();
  readonly remarkTap = output();

  /**
   * Enums are imported names, which a template cannot reach; it sees members of the class only.
   */
  protected readonly ChampFrais = ChampFrais;
  protected readonly TypeAlert = TypeAlert;
  /**
   * The bare name inside the arrow is the imported rule, not this member, which would need
   * `this.`. The flag is computed again when the parent passes another `frais`.
   */
  protected readonly lacksAddress = computed(() => lacksAddress(this.frais()));
  /**
   * Both ways of duplicating count, from an expense and from the calendar; with another origin
   * this is false.
   */
  protected readonly isCopy = computed(() =>
    [OrigineSaisieFrais.Dupliquer, OrigineSaisieFrais.DupliquerCalendaire].includes(this.store.origin()),
  );
}
