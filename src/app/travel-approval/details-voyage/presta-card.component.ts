/*
 * Prepares one booking for the card's template. What it shows is computed from the presta input,
 * while the rules for own drives, towns and times lie in presta-lines. With OnPush and signals the
 * values follow a new booking object, so one changed in place would leave the card as it was.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import { PRESTATION_TEXTS } from '@app/domain/format/state-texts';
import { type Prestation, texteAdresse } from '@app/domain/travel/prestation.records';
import { CurrencyFormatPipe, DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { TravelHorsPolitiqueComponent } from '@app/ui-kit/travel/hors-politique.component';
import { StopsComponent } from '@app/ui-kit/travel/stops.component';
import { driveTimes, isOwnDrive, towns } from './presta-lines';

/** A booking on the approver's timeline. */
@Component({
  selector: 'app-presta-card',
  templateUrl: './presta-card.component.html',
  styleUrl: './presta-card.component.scss',
  imports: [CurrencyFormatPipe, DateUtcPipe, StopsComponent, TranslatePipe, TravelHorsPolitiqueComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PrestaCardComponent {
  readonly presta = input.required<Prestation>();
  /**
   * Carries no value, as the parent knows which booking it bound to this card.
   */
  readonly choose = output();

  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  /**
   * Held as a member because a template can call only what its class offers, not an imported
   * function.
   */
  protected readonly texteAdresse = texteAdresse;
  protected readonly isOwnDrive = computed(() => isOwnDrive(this.presta()));
  protected readonly towns = computed(() => towns(this.presta()));
  protected readonly times = computed(() => driveTimes(this.presta(), this.translate, this.format));
  /**
   * A text key still to be translated, unlike the times, for which driveTimes gets the translate
   * service itself.
   */
  protected readonly state = computed(() => PRESTATION_TEXTS[this.presta().statut]);
}
