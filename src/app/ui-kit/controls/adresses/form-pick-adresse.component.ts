import { Component, input } from '@angular/core';
import { firstValueFrom, of } from 'rxjs';
import { type PickerEntry, PickType } from '@app/domain/picking/picker-entry';
import { type Adresse, TypeAdresse } from '@app/domain/reference/reference.records';
import type { ModalResult } from '@app/core/overlays/modal.service';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from '../choices/picker-control-base';
import { mergeWithDistinct } from './merge-adresses';

const DEPARTURE = 1;

const ICONS: Partial<Record<TypeAdresse, string>> = {
  [TypeAdresse.Perso]: 'home',
  [TypeAdresse.Pro]: 'qel qel-entreprise',
  [TypeAdresse.Etablissement]: 'qel qel-entreprise',
  [TypeAdresse.Societe]: 'qel qel-entreprise',
  [TypeAdresse.Favoris]: 'star',
};

/** Where a journey starts or ends. Before anything is typed, the user's own addresses are offered. */
@Component({ selector: 'qel-form-pick-adresse', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormPickAdresseComponent extends PickerControlBase<Adresse> {
  readonly type = input<number>();
  readonly editControle = input(false);

  protected readonly formatter = (adresse: Adresse) => adresse.formattedAddress ?? '';
  protected override readonly noChoiceKey = 'noAdresse';

  protected async entry(): Promise<PickerEntry<Adresse>> {
    const { favorites, last10From, last10To } = await this.load(this.service.getUserAdresses());
    const own = mergeWithDistinct(favorites, this.type() === DEPARTURE ? last10From : last10To);
    const page = { data: own, pagination: { nbRecordsTotal: own.length, nombreLignes: own.length, numPage: 1 } };
    return {
      type: PickType.Adresse,
      allElementsTitle: this.translate.translate(this.editControle() ? 'noAdresse' : 'adresses'),
      filterFn: (term) => (term || this.editControle() ? this.service.getPlaces(term) : of(page)),
      formatterFn: ({ formattedAddress, libelle }) => formattedAddress ?? libelle ?? '',
      getIcon: ({ type }) => (type && ICONS[type]) ?? 'pin',
    };
  }

  /** A proposed place is only a name: the journey needs its full address. */
  protected override async open(entry: PickerEntry<Adresse>): Promise<ModalResult<Adresse>> {
    const result = await super.open(entry);
    const id = result.role === 'select' ? result.data?.id : null;
    return id ? { ...result, data: await firstValueFrom(this.service.getPlaceDetailAsAdresse(id)) } : result;
  }
}
