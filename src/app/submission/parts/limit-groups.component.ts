import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import { TypeDepassement } from '@app/domain/approval/type-depassement';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';

/** One limit that is exceeded, in the words of its list. */
export interface LimitRow {
  idLimite: number;
  type: TypeDepassement;
  label: string;
  details: readonly string[];
}

const GROUPS: readonly { type: TypeDepassement; color: string; one: TextKey; many: TextKey }[] = [
  {
    type: TypeDepassement.Bloquant,
    color: 'danger',
    one: 'limitesEnCumulBloquantesSingle',
    many: 'limitesEnCumulBloquantes',
  },
  {
    type: TypeDepassement.Avertissant,
    color: 'caution',
    one: 'limitesEnCumulAvertissantesSingle',
    many: 'limitesEnCumulAvertissantes',
  },
];

/** The limits that are exceeded: first those that hold the note up, then the warnings. */
@Component({
  selector: 'app-limit-groups',
  templateUrl: './limit-groups.component.html',
  styleUrl: './limit-groups.component.scss',
  imports: [IonIcon, TranslateOneOrManyPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LimitGroupsComponent {
  readonly limites = input.required<readonly LimitRow[]>();
  /** With the limit that was tapped. */
  readonly open = output<number>();

  protected readonly groups = computed(() =>
    GROUPS.map((group) => ({ ...group, rows: this.limites().filter(({ type }) => type === group.type) })).filter(
      ({ rows }) => rows.length,
    ),
  );
}
