/*
 * Draws one trip as a row that can be tapped or swiped, and leaves every action to its parent
 * through outputs. The title and the deadline are computed from the voyage input, so they change
 * when the parent passes another object, not when it alters a field of the same one.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { VoyageAControler } from '@app/domain/travel/controle.records';
import { dateLimite } from '@app/domain/travel/date-limite';
import { APPROVE_OPTION, REFUSE_OPTION, SwipeRowComponent } from '@app/ui-kit/lists/swipe-row.component';
import {
  CurrencyFormatPipe,
  DateUtcPipe,
  DossierFormatPipe,
  TranslateOneOrManyPipe,
} from '@app/ui-kit/pipes/format.pipes';
import { LabelledPipe, TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { VoyageMarkComponent } from '@app/ui-kit/travel/voyage-mark.component';

/** How a deadline that calls for attention looks. One of another level is not shown. */
const LEVELS: Readonly<Record<number, string | undefined>> = { 2: 'near', 3: 'urgent' };

/** A trip that waits for its approver. */
@Component({
  selector: 'app-voyage-controle-row',
  templateUrl: './voyage-controle-row.component.html',
  styleUrls: ['../../ui-kit/lists/rows.scss', './voyage-controle-row.component.scss'],
  imports: [
    CurrencyFormatPipe,
    DateUtcPipe,
    DossierFormatPipe,
    IonIcon,
    LabelledPipe,
    SwipeRowComponent,
    TranslateOneOrManyPipe,
    TranslatePipe,
    VoyageMarkComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VoyageControleRowComponent {
  readonly voyage = input.required<VoyageAControler>();
  /**
   * The three outputs carry no value: the parent knows which trip it gave to the row.
   */
  readonly tap = output();
  readonly refuse = output();
  readonly approve = output();

  protected readonly APPROVE = APPROVE_OPTION;
  protected readonly REFUSE = REFUSE_OPTION;

  protected readonly title = computed(() => {
    const { destinationPrincipale, objectif, voyageur } = this.voyage();
    // A missing first or last name is dropped before joining, so no stray space remains.
    const name = [voyageur.prenom, voyageur.nom].filter(Boolean).join(' ');
    // Blank parts are left out with their separator: Ann Ash without a destination and with the
    // purpose Audit gives "Ann Ash - Audit".
    return [name, destinationPrincipale?.fullName, objectif].filter((part) => part?.trim()).join(' - ');
  });
  protected readonly deadline = computed(() => {
    const { alertDateLimiteApprobation: alert, dateLimiteApprobation } = this.voyage();
    // Without an alert the look is 'plain'. Level 2 gives 'near' and level 3 'urgent', while level
    // 1 has no entry, so look is undefined and the deadline becomes null even though there is a
    // date.
    const [date, look] = [dateLimite(dateLimiteApprobation), alert ? LEVELS[alert.level] : 'plain'];
    return date && look ? { date, look } : null;
  });
}
