import { Component, input } from '@angular/core';
import { PickType } from '@app/domain/picking/picker-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { CodeLibelle } from '@app/core/records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from './picker-control-base';

/** First to third level, and the additional file. */
export type TypeDossier = '1' | '2' | '3' | '4';

const TYPES: Readonly<Record<TypeDossier, PickType>> = {
  1: PickType.Dossier,
  2: PickType.Dossier2,
  3: PickType.Dossier3,
  4: PickType.DossierSupp,
};

/** A file code. Those of the second and third level lie below the one chosen in the field above. */
@Component({ selector: 'qel-dossier-field', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class DossierFieldComponent extends PickerControlBase<CodeLibelle> {
  readonly typeDossier = input.required<TypeDossier>();
  readonly idDossier = input<number>();

  protected readonly formatter = (dossier: CodeLibelle) => this.format.formatDossier(dossier);
  protected override readonly noChoiceKey = 'noDossier';

  protected entry(): PickerEntry<CodeLibelle> {
    return {
      type: TYPES[this.typeDossier()],
      filterFn: (term, page) => this.search(term, page),
      params: { typeDossier: this.typeDossier(), idDossier: this.idDossier() },
    };
  }

  private search(term: string, page: number) {
    switch (this.typeDossier()) {
      case '2':
        return this.service.filterDossier2(term, this.idOf('dossier1'));
      case '3':
        return this.service.filterDossier3(term, this.idOf('dossier2'));
      default:
        return this.service.filterDossier1(term, page);
    }
  }

  /** The control's own value: that of the group leaves out what is locked. */
  private idOf(name: string): number {
    return (this.group.get(name)?.value as CodeLibelle | null | undefined)?.id ?? 0;
  }
}
