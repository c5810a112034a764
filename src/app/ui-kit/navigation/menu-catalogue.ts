import type { HomeModel } from '@app/domain/home/home.service';
import type { User } from '@app/core/session/user';
import type { TextKey } from '@app/core/texts/text-key';

/** A main area of the application, as the navigation bar and the full menu offer it. */
export interface EntreeMenu {
  title: TextKey;
  /** Names in the toolkit's icon set: of the chosen entry, and of the others. */
  icon: string;
  iconoutline: string;
  link: string;
  /** Drawings of our own in place of the two named icons. */
  iconCustomFull?: string;
  iconCustom?: string;
}

/** Stands in the menu order between the entries of the bar and those of the sheet. */
export const MARKER = '3';

const entry = (title: TextKey, icon: string, link: string): EntreeMenu => ({
  title,
  icon,
  iconoutline: `${icon}-outline`,
  link,
});

/** First in the bar, whatever its order. */
export const HOME = entry('accueil', 'home', '/home');

const FIXED: readonly EntreeMenu[] = [
  entry('mesNotes', 'copy', '/expense-saisie/liste-notes'),
  entry('mesJustificatifs', 'images', '/justifs'),
  entry('fraisRefuses', 'repeat', '/expense-saisie/frais-refuses/0'),
  { title: 'plus', icon: 'plus', iconoutline: 'plus', link: '' },
  entry('parametres', 'cog', '/parametres/1'),
  entry('monProfil', 'person', '/profil/menu-profil'),
];

const COMPANY_VEHICLES: EntreeMenu = {
  title: 'mesVehiculeSociete',
  icon: '',
  iconoutline: '',
  link: '/expense-common/sans-context-compteurs',
  iconCustomFull: 'assets/icon/speed.svg',
  iconCustom: 'assets/icon/speed72.svg',
};

/**
 * The entries that this user has. The stored menu order names them by their place in this list, so an entry may only
 * ever be added at the end.
 */
export function menuCatalogue(user: User | undefined, home: HomeModel | null, onPhone: boolean): EntreeMenu[] {
  const { droits } = home ?? {};
  const { accesHomologacion, avance } = user?.utilisateur ?? {};
  const conditional: [shown: boolean | undefined, entry: EntreeMenu][] = [
    [(home?.nbFraisCarte ?? 0) > 0, entry('fraisCartes', 'card', '/expense-saisie/frais-carte/0')],
    [
      droits?.traSaisie && user?.isProfilVoyageurActive,
      entry('mesVoyages', 'airplane', '/travel-saisie/liste-voyages'),
    ],
    [avance, entry('mesDemandesAvances', 'wallet', '/mes-demandes-avances')],
    [user?.droitAvancesGlobales, entry('avancesAControler', 'checkmark-circle', '/expense-controle/liste-avances')],
    [droits?.expVisa, entry('notesAControler', 'checkmark-circle', '/expense-controle/liste-notes')],
    [droits?.traVisa, entry('voyagesAControler', 'airplane', '/travel-controle/liste-voyages')],
    [user?.isChSaisieOrDeleg, entry('travaillerPour', 'swap-vertical', '/delegations-travailler-pour/travailler-pour')],
    [!accesHomologacion && onPhone, entry('importer', 'cloud-upload', '/import')],
    [user?.isAccesSaisieCompteurs, COMPANY_VEHICLES],
  ];
  return [...FIXED, ...conditional.filter(([shown]) => shown).map(([, each]) => each)];
}

/** What the bar offers while the user works for somebody else. */
export function delegationMenu(user: User | undefined): EntreeMenu[] {
  const workFor = entry('travaillerPour', 'swap-vertical', '/delegations-travailler-pour/travailler-pour');
  return [HOME, ...(user?.utilisateur?.expense ? [FIXED[0]!] : []), { ...workFor, iconoutline: workFor.icon }];
}
