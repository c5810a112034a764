/*
 * Shows one person as a tappable list item, with a tile of initials, the name, the company and,
 * where they apply, notices for a former account after a transfer and for a person who is
 * connected. The row keeps no state: what it shows is derived from its one input, and a tap is
 * only reported outwards.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import type { CollaborateurTravaillerPour } from '@app/domain/people/travailler-pour.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** A person for whom the user may work. */
@Component({
  selector: 'app-collaborateur-row',
  template: `
    @let person = collaborateur();
    <ion-item button lines="none" [detail]="false" (click)="choose.emit()">
      <span slot="start" class="tile" aria-hidden="true">{{ initials() }}</span>
      <ion-label>
        <h3>
          <span class="nom">{{ person.nom }}</span> {{ person.prenom }}
        </h3>
        @if (person.fromMutation) {
          <p>
            {{ person.libelleSociete }} (<span class="lower">{{ 'mutation' | translate }}</span
            >)
          </p>
          <p>{{ 'accesAncienCompteMutation' | translate }}</p>
        } @else {
          <p>{{ person.libelleSociete }}</p>
        }
        @if (person.isConnected) {
          <p class="connected">
            <ion-icon name="alert-circle" aria-hidden="true" /> {{ 'delegConnected' | translate }}
          </p>
        }
      </ion-label>
    </ion-item>
  `,
  styles: `
    ion-item {
      --background: transparent;
      --min-height: 76px;
    }
    ion-label {
      white-space: normal;
    }
    h3 {
      margin: 0;
      font-size: var(--text-m);
      font-weight: 600;
    }
    .nom {
      text-transform: uppercase;
    }
    .tile {
      display: grid;
      flex: none;
      place-items: center;
      width: var(--touch);
      height: var(--touch);
      margin-inline-end: var(--space-4);
      border-radius: var(--radius-m);
      background: var(--color-primary-soft);
      color: var(--color-primary-text);
      font-size: 16px;
      font-weight: 650;
      text-transform: uppercase;
    }
    ion-label .connected {
      color: var(--color-danger-text);
    }
    ion-icon {
      vertical-align: -2px;
    }
  `,
  imports: [IonIcon, IonItem, IonLabel, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CollaborateurRowComponent {
  readonly collaborateur = input.required<CollaborateurTravaillerPour>();
  /**
   * Carries no value: the parent already knows which person it bound to this row and must use that
   * one in its handler.
   */
  readonly choose = output();

  /**
   * Takes the first character of prenom, then of nom. Spreading the string splits it by code
   * points, so a character made of two UTF-16 units is not cut in half. A missing or empty name
   * gives undefined, which join turns into nothing: "léa" and "martin" give "lm", which the tile's
   * style shows in capitals, and without a nom only "l" is left.
   */
  protected readonly initials = computed(() => {
    const { nom, prenom } = this.collaborateur();
    return [prenom, nom].map((name) => [...(name ?? '')][0]).join('');
  });
}
