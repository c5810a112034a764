/*
 * Runs sample advances through the groups and through etatLine together, so that the group and the
 * reason shown for it can't drift apart.
 */
import { type Avance, EtatAvance } from '@app/domain/advances/advances.records';
import { GROUPES, etatLine } from './groupes';

const { Indefini, Refusee, Validee } = EtatAvance;

it.each<[Partial<Avance>, string, string | null]>([
  [{ statut: Validee, montantDispo: 50 }, 'avancesDispo', null],
  [{ statut: Validee, montantDispo: 50, cloturee: true }, 'avancesNonDispo', 'cloturee'],
  [{ statut: Validee, montantDispo: 0 }, 'avancesNonDispo', 'mtDepense'],
  [{ statut: Validee, montantDispo: -12 }, 'avancesNonDispo', 'mtDepense'],
  [{ statut: Refusee, montantDispo: 0 }, 'avancesNonDispo', 'refusee'],
  [{ statut: Refusee, montantDispo: 0, cloturee: true }, 'avancesNonDispo', 'cloturee'],
  [{ statut: Indefini }, 'avancesNonDispo', null],
  [{ statut: Indefini, montantDispo: 0 }, 'avancesNonDispo', 'mtDepense'],
  [{ statut: EtatAvance.AttenteGestAvance }, 'avancesAttente', null],
])('puts %j into one group, and says why it is there', (members, groupe, line) => {
  const avance = { id: 1, ...members };
  // Applies both conditions of a group, as the list does. Comparing the whole array of titles
  // makes a case fail if no group takes the advance, and also if two do.
  const groupes = GROUPES.filter(({ etats, shows }) => etats.includes(avance.statut!) && shows(avance));
  expect(groupes.map(({ titre }) => titre)).toEqual([groupe]);
  expect(etatLine(avance)).toBe(line);
});
