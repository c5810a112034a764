/*
 * Draws an alert level as a pill: a round icon followed by a translated label. The level picks one
 * entry of a table, which supplies the text key, the icon and the CSS class. The class only sets
 * the custom property `--level`, which both the border and the icon's background read, so each
 * colour is given in one place.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import { NiveauAlerte } from '@app/domain/travel/alertes.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * As a full Record, this no longer compiles if NiveauAlerte gains a level that has no entry here.
 */
const LEVELS: Readonly<Record<NiveauAlerte, { text: TextKey; chip: string; icon: string }>> = {
  [NiveauAlerte.information]: { text: 'alerteInformation', chip: 'chip-lvl-info', icon: 'information-circle' },
  [NiveauAlerte.niveau1]: { text: 'alerteNiveau1', chip: 'chip-lvl-1', icon: 'warning' },
  [NiveauAlerte.niveau2]: { text: 'alerteNiveau2', chip: 'chip-lvl-2', icon: 'warning' },
  [NiveauAlerte.niveau3]: { text: 'alerteNiveau3', chip: 'chip-lvl-3', icon: 'warning' },
};
/**
 * Its empty class leaves `--level` at the muted colour of the span rule. The text is that of the
 * information level, but the icon is the warning one.
 */
const UNKNOWN = { text: 'alerteInformation' as TextKey, chip: '', icon: 'warning' };

/** The pill that stands for a security alert wherever a trip or a booking has one. */
@Component({
  selector: 'qel-travel-picto-alerte',
  template: `
    <span [class]="level().chip">
      <i><ion-icon [name]="level().icon" aria-hidden="true" /></i>
      {{ level().text | translate }}
    </span>
  `,
  styles: `
    span {
      --level: var(--color-text-muted);

      display: inline-flex;
      align-items: center;
      gap: var(--space-2);
      padding: 2px var(--space-3) 2px 2px;
      border: 1px solid var(--level);
      border-radius: var(--radius-full);
      color: var(--color-text);
      font-size: var(--text-s);
      font-weight: 600;
    }

    i {
      display: grid;
      place-items: center;
      width: 24px;
      height: 24px;
      border-radius: 50%;
      background: var(--level);
      color: #fff;
      font-size: 14px;
    }

    .chip-lvl-info {
      --level: var(--ion-color-primary);
    }

    .chip-lvl-1 {
      --level: var(--ion-color-warning);
    }

    .chip-lvl-2 {
      --level: var(--ion-color-caution);
    }

    .chip-lvl-3 {
      --level: var(--ion-color-danger);
    }
  `,
  imports: [IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TravelPictoAlerteComponent {
  readonly nivAlerteMax = input<NiveauAlerte | null>();

  /**
   * Null and undefined are looked up as -1, so they end at UNKNOWN just as an unlisted number
   * does.
   */
  protected readonly level = computed(() => LEVELS[this.nivAlerteMax() ?? (-1 as NiveauAlerte)] ?? UNKNOWN);
}
