/*
 * Lists people by first name and surname, in the order given. Rows are tracked by position, since
 * the input promises no id and two people may share a name.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { Personne } from '@app/core/records';

/** The names of some people, in a popover. */
@Component({
  selector: 'app-liste-personnes',
  template: `
    <ul>
      @for (personne of personnes(); track $index) {
        <li>{{ personne.prenom }} {{ personne.nom }}</li>
      }
    </ul>
  `,
  styles: `
    ul {
      margin: 0;
      padding: var(--space-2) var(--space-4);
      list-style: none;
    }
    li {
      padding-block: var(--space-2);
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ListePersonnesComponent {
  readonly personnes = input.required<readonly Pick<Personne, 'nom' | 'prenom'>[]>();
}
