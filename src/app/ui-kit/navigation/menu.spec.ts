/*
 * Checks which entries a user gets, in which places, and how a stored order of those places is
 * split, fitted and changed by a drag. The functions are called directly with partial objects cast
 * to their types, so neither Angular nor storage takes part.
 */
import type { HomeModel } from '@app/domain/home/home.service';
import type { User } from '@app/core/session/user';
import { delegationMenu, menuCatalogue } from './menu-catalogue';
import { barItems, menuOrder, moveItem, sheetItems } from './menu-order';

/**
 * Places 0 to 5 of the catalogue, in order; 'plus' has place 3, which is also the value of the
 * marker.
 */
const FIXED = ['mesNotes', 'mesJustificatifs', 'fraisRefuses', 'plus', 'parametres', 'monProfil'];
const ALL_HOME = {
  nbFraisCarte: 1,
  droits: { expVisa: true, traVisa: true, expSaisie: true, traSaisie: true },
} as HomeModel;
const ALL_RIGHTS = {
  utilisateur: { avance: true, accesHomologacion: false },
  droitAvancesGlobales: true,
  isProfilVoyageurActive: true,
  isChSaisieOrDeleg: true,
  isAccesSaisieCompteurs: true,
} as User;

describe('menuCatalogue', () => {
  // Titles stand for the entries, since their order is what a stored menu relies on.
  const titles = (user: User, home: HomeModel | null, onPhone = true) =>
    menuCatalogue(user, home, onPhone).map(({ title }) => title);

  // The first list holds the titles found, the second what must follow the six fixed ones.
  it.each<[string, string[], string[]]>([
    ['nothing more without rights', titles({} as User, null, false), []],
    [
      'every area, in the order that stored menus count on',
      titles(ALL_RIGHTS, ALL_HOME),
      [
        'fraisCartes',
        'mesVoyages',
        'mesDemandesAvances',
        'avancesAControler',
        'notesAControler',
        'voyagesAControler',
        'travaillerPour',
        'importer',
        'mesVehiculeSociete',
      ],
    ],
    [
      'no trips for who is no traveller',
      titles({} as User, { ...ALL_HOME, nbFraisCarte: 0 }, false),
      ['notesAControler', 'voyagesAControler'],
    ],
    ['no import with certified receipts', titles({ utilisateur: { accesHomologacion: true } } as User, null), []],
    ['import on phones only', titles({} as User, null, true), ['importer']],
  ])('offers %s', (_case, found, expected) => {
    // toEqual compares the order too, so an entry put in the middle fails here.
    expect(found).toEqual([...FIXED, ...expected]);
  });
});

it.each([
  [true, ['/home', '/expense-saisie/liste-notes', '/delegations-travailler-pour/travailler-pour']],
  [false, ['/home', '/delegations-travailler-pour/travailler-pour']],
])('reduces the bar while working for somebody else (expenses: %s)', (expense, links) => {
  expect(delegationMenu({ utilisateur: { expense } } as User).map(({ link }) => link)).toEqual(links);
});

describe('menu order', () => {
  // With '0,6,1,3,4,5,2,7' and 9 entries, place 8 is missing and comes last; with 7 entries, place
  // 7 drops out.
  it.each([
    [null, 6, '0,1,2', '4,5'],
    [null, 15, '0,1,2', '4,5,6,7,8,9,10,11,12,13,14'],
    ['0,6,1,3,4,5,2,7', 9, '0,6,1', '4,5,2,7,8'],
    ['0,6,1,3,4,5,2,7', 7, '0,6,1', '4,5,2'],
    ['0,13,1,3,2,4,5,6,7,8,9,10,11,12', 14, '0,13,1', '2,4,5,6,7,8,9,10,11,12'],
    ['3,0,1,2,4,5', 6, '', '0,1,2,4,5'],
  ])('%s with %i entries: bar %s, sheet %s', (stored, size, bar, sheet) => {
    expect(barItems(stored).join(',')).toBe(bar);
    expect(sheetItems(menuOrder(stored, size)).join(',')).toBe(sheet);
  });

  // Dragging from 4 to 0 would give 4,0,1,2,3,5: the marker at index 4 means four entries in the
  // bar, so the old order returns.
  it.each([
    ['into the full bar: back', 4, 0, '0,1,2,3,4,5'],
    ['across the marker while the bar is full: back', 4, 3, '0,1,2,3,4,5'],
    ['out of the bar', 0, 5, '1,2,3,4,5,0'],
    ['within the sheet', 5, 4, '0,1,2,3,5,4'],
  ])('drags an entry %s', (_case, from, to, expected) => {
    expect(moveItem(['0', '1', '2', '3', '4', '5'], from, to).join(',')).toBe(expected);
  });
});
