/*
 * Shows a name from the marker of an expense, or renders nothing, which lets a parent hide the
 * element with :empty.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import type { MarqueurFrais } from '@app/domain/notes/frais.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Names the approver who marked an expense, unless that was the user himself. */
@Component({
  selector: 'qel-marque-par',
  template: `
    @if (other(); as person) {
      <em>{{ 'marqueParX' | translate }} {{ person.prenom }} {{ person.nom }}</em>
    }
  `,
  styles: `
    em {
      font-size: var(--text-s);
      overflow-wrap: anywhere;
    }
  `,
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MarqueParComponent {
  readonly marqueur = input<MarqueurFrais | null>();

  private readonly user = inject(ContextService).user;

  protected readonly other = computed(() => {
    const person = this.marqueur()?.personne;
    // An id of 0 or less counts as nobody. As long as no user is known, the comparison is with
    // undefined, so the name shows.
    return person && person.id > 0 && person.id !== this.user()?.userUsed?.id ? person : null;
  });
}
