/*
 * Draws one line about a trip for the mark its parent asks for, or nothing when the trip gives no
 * reason for it. The same computed flag guards the content and hides the host, so a parent can
 * place a mark without checking first. A group gets the people icon, the other marks a warning in
 * the danger color.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { VoyageResume } from '@app/domain/travel/travel.records';
import { TranslateOneOrManyPipe } from '../pipes/format.pipes';
import { TranslatePipe } from '../pipes/translate.pipe';

type Mark = 'horsPolitique' | 'alertes' | 'groupe';

/** A line in the card of a trip, where there is something to say: out of policy, unsafe, or made by several. */
@Component({
  selector: 'qel-voyage-mark',
  template: `
    @if (isShown()) {
      <ion-icon
        [name]="mark() === 'groupe' ? 'people' : 'warning'"
        [color]="mark() === 'groupe' ? undefined : 'danger'"
        aria-hidden="true"
      />
      @switch (mark()) {
        @case ('horsPolitique') {
          {{ 'horsPolitique' | translate }}
        }
        @case ('alertes') {
          {{ voyage().nbAlertesSecurite | translateOneOrMany: 'alerteDeSecuriteSingle' : 'alerteDeSecurite' }}
        }
        @case ('groupe') {
          {{ voyage().nbVoyageurs | translateOneOrMany: 'nVoyageursSingle' : 'nVoyageurs' }}
        }
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-2);
      font-size: var(--text-s);
    }
    :host([hidden]) {
      display: none;
    }
    ion-icon {
      flex: none;
      font-size: 18px;
    }
  `,
  imports: [IonIcon, TranslateOneOrManyPipe, TranslatePipe],
  host: { '[hidden]': '!isShown()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VoyageMarkComponent {
  readonly mark = input.required<Mark>();
  /**
   * Only these four fields are needed, so a parent can pass a whole VoyageResume or a smaller
   * object.
   */
  readonly voyage =
    input.required<Pick<VoyageResume, 'isHorsPolitique' | 'isVoyageEnGroupe' | 'nbAlertesSecurite' | 'nbVoyageurs'>>();

  protected readonly isShown = computed(() => {
    const { isHorsPolitique, isVoyageEnGroupe, nbAlertesSecurite, nbVoyageurs } = this.voyage();
    // The Record type demands a rule for each Mark, so a mark added to the union won't compile
    // until it has one here. A group needs more than its flag: with nbVoyageurs at 1 the line
    // stays hidden, with 2 it shows.
    const shown: Record<Mark, boolean> = {
      horsPolitique: !!isHorsPolitique,
      alertes: nbAlertesSecurite > 0,
      groupe: !!isVoyageEnGroupe && nbVoyageurs > 1,
    };
    return shown[this.mark()];
  });
}
