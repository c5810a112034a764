/*
 * Shows one button per company and keeps the selection in the list itself, where each entry has
 * its own `selected`. A click comes back as an index, and the changed list goes to the parent
 * through the model.
 */
import { ChangeDetectionStrategy, Component, model } from '@angular/core';
import type { SocieteFiltree } from '@app/domain/approval/control.records';
import { TranslatePipe } from '../pipes/translate.pipe';
import { BoutonSocieteComponent } from './bouton-societe.component';

/** The companies that a list can be narrowed to: any number of them. */
@Component({
  selector: 'qel-choix-societes',
  template: `
    <h2>{{ 'mnacSociete' | translate }}</h2>
    <div>
      @for (societe of societes(); track societe.id) {
        <qel-bouton-societe [societes]="societes()" [index]="$index" (societeChange)="toggle($event.index)" />
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      padding: var(--space-3) var(--space-4);
    }
    h2 {
      margin: 0 0 var(--space-2);
      font-size: var(--text-m);
    }
    div {
      display: flex;
      max-height: 180px;
      flex-wrap: wrap;
      gap: var(--space-2);
      overflow-y: auto;
    }
  `,
  imports: [BoutonSocieteComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoixSocietesComponent {
  readonly societes = model.required<readonly SocieteFiltree[]>();

  /**
   * Builds a new list and a new entry at `index`, leaving the other entries as they are: with the
   * same array the signal would see no change and nothing would be redrawn. With the second of
   * three chosen, toggle(0) leaves the first two chosen.
   */
  protected toggle(index: number): void {
    this.societes.update((societes) =>
      societes.map((societe, place) => (place === index ? { ...societe, selected: !societe.selected } : societe)),
    );
  }
}
