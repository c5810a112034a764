import { Injectable } from '@angular/core';

const ICONS: readonly [group: string, classes: string][] = [
  ['CARBURANT', 'zmdi zmdi-gas-station'],
  ['FOURNITURE', 'zmdi zmdi-mall'],
  ['HOTEL', 'zmdi zmdi-hotel'],
  ['PARKING', 'zmdi zmdi-parking'],
  ['PEAGE', 'qel qel-peage'],
  ['REPAS', 'zmdi zmdi-cutlery'],
  ['TRANSPORT', 'zmdi zmdi-airplane'],
];
const OTHER = 'qel qel-nature-pourboire';

/** Icons of the groups into which the reading of receipts sorts them. */
@Injectable({ providedIn: 'root' })
export class IconesService {
  getNatureIconeByCode(group?: string | null): string {
    return ICONS.find(([code]) => code === group)?.[1] ?? OTHER;
  }

  /** By the group's number, from 1. */
  getNatureIconeOcr(number: number): string {
    return ICONS[number - 1]?.[1] ?? OTHER;
  }
}
