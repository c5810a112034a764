/*
 * Takes a trip, two counts and its attachments from the parent and hands requests back through
 * outputs. It loads and changes nothing itself, so the parent must act on each output. Two
 * computed flags decide from the inputs whether alerts and fellow travellers are offered.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { VoyageControle } from '@app/domain/travel/controle.records';
import type { PieceJointe } from '@app/domain/travel/pieces-jointes.service';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The ways to all that goes with a trip. */
@Component({
  selector: 'app-voyage-controle-chips',
  templateUrl: './voyage-controle-chips.component.html',
  styleUrl: '../../ui-kit/travel/chips.scss',
  imports: [IonIcon, TranslateOneOrManyPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VoyageControleChipsComponent {
  readonly voyage = input.required<VoyageControle>();
  readonly nbVoyageurs = input.required<number>();
  readonly nbRendezVous = input.required<number>();
  /** Null until they have come. */
  readonly piecesJointes = input.required<readonly PieceJointe[] | null>();

  readonly alertes = output();
  readonly rendezVous = output();
  readonly voyageurs = output();
  readonly importSource = output<string>();
  readonly attachments = output();

  /**
   * Needs both the permission to show alerts and at least one alert. The strict comparison counts
   * a flag that is absent or null as no.
   */
  protected readonly hasAlertes = computed(() => {
    const { afficherLesAlertesDeSecurite, nbAlertesSecurite } = this.voyage();
    return afficherLesAlertesDeSecurite === true && nbAlertesSecurite > 0;
  });
  /**
   * The count includes a lone traveller, so 1 gives false and 2 gives true.
   */
  protected readonly hasVoyageurs = computed(() => !!this.voyage().afficherLesAccompagnants && this.nbVoyageurs() > 1);
}
