/*
 * Draws the state of a trip as a coloured icon followed by its translated text. The state is
 * looked up in two tables, the icons here and the texts shared with other code, and both lookups
 * follow the input. The icon decides whether anything is drawn at all.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { VOYAGE_TEXTS } from '@app/domain/format/state-texts';
import { EtatVoyage } from '@app/domain/travel/travel.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * The type demands an entry for each member of EtatVoyage, so a new state does not compile without
 * an icon. Validee and Terminee look alike and are told apart by their text.
 */
const ICONS: Readonly<Record<EtatVoyage, readonly [name: string, color: string]>> = {
  [EtatVoyage.Indefini]: ['help-circle', 'dark'],
  [EtatVoyage.EnCreation]: ['radio-button-off', 'dark'],
  [EtatVoyage.EnValidation]: ['radio-button-on', 'dark'],
  [EtatVoyage.Validee]: ['checkmark-circle', 'success'],
  [EtatVoyage.Annulee]: ['remove-circle', 'danger'],
  [EtatVoyage.Refusee]: ['close-circle', 'danger'],
  [EtatVoyage.Terminee]: ['checkmark-circle', 'success'],
  [EtatVoyage.Verouillee]: ['lock-closed', 'dark'],
  [EtatVoyage.ACompleter]: ['warning', 'warning'],
};

/** State of a trip as its traveller reads it. A state that nobody knows shows nothing. */
@Component({
  selector: 'app-voyage-state',
  template: `
    @if (icon(); as icon) {
      <ion-icon [name]="icon[0]" [color]="icon[1]" aria-hidden="true" />
      {{ text() | translate }}
    }
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: var(--space-1);
    }
    ion-icon {
      flex: none;
      font-size: 20px;
    }
  `,
  imports: [IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VoyageStateComponent {
  readonly statut = input.required<EtatVoyage>();

  /**
   * Refusee gives ['close-circle', 'danger'], name first. A value outside the enum gives undefined
   * at run time, although the type does not say so, and the template then leaves out the text too.
   */
  protected readonly icon = computed(() => ICONS[this.statut()]);
  protected readonly text = computed(() => VOYAGE_TEXTS[this.statut()]);
}
