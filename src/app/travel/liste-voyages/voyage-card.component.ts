/*
 * Draws one trip and derives from it the days left and the icons of its bookings. Only a missing
 * joursAvantDebut turns into -1; a 0 stays 0.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { VoyageResume } from '@app/domain/travel/travel.records';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { VoyageMarkComponent } from '@app/ui-kit/travel/voyage-mark.component';
import { VoyageStateComponent } from '../voyage-state/voyage-state.component';

/** A trip in the list. */
@Component({
  selector: 'app-voyage-card',
  templateUrl: './voyage-card.component.html',
  styleUrl: './voyage-card.component.scss',
  imports: [DateUtcPipe, IonIcon, TranslatePipe, VoyageMarkComponent, VoyageStateComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VoyageCardComponent {
  readonly voyage = input.required<VoyageResume>();
  /**
   * Carries no value, so the parent has to know which trip this card stands for.
   */
  readonly choose = output();

  /** Negative once the trip has begun. */
  protected readonly days = computed(() => this.voyage().joursAvantDebut ?? -1);
  /**
   * Types without isAjoutTimeline are left out. The rest keep their order, and two types with the
   * same icon give it twice.
   */
  protected readonly icons = computed(() =>
    (this.voyage().typesPresta ?? []).filter((type) => type.isAjoutTimeline).map(({ icone }) => icone),
  );
}
