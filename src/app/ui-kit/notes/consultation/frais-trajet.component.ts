/*
 * Names the usual journey of an expense and adds a ticked line when it included the return. The
 * host is hidden while trajetType is empty, so a return flag alone shows nothing.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { FraisConsulte } from '@app/domain/notes/consultation-frais.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The usual journey for which an expense was entered. */
@Component({
  selector: 'qel-frais-trajet',
  template: `
    <p class="muted">{{ 'trajet' | translate }}</p>
    <p>{{ frais().trajetType }}</p>
    @if (frais().trajetReturn) {
      <p>
        <ion-icon name="checkbox" aria-hidden="true" />
        {{ 'allerRetour' | translate }}
      </p>
    }
  `,
  styles: `
    p {
      margin: 0;
    }
    ion-icon {
      color: var(--color-primary-text);
      font-size: 20px;
      vertical-align: -4px;
    }
  `,
  imports: [IonIcon, TranslatePipe],
  host: { class: 'page-card', '[hidden]': '!frais().trajetType' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisTrajetComponent {
  /**
   * Asks for these two fields only, so a caller need not hold a whole expense.
   */
  readonly frais = input.required<Pick<FraisConsulte, 'trajetReturn' | 'trajetType'>>();
}
