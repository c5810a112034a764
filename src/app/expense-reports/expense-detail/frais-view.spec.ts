import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { EtatNote, TypeAffichageNote } from '@app/domain/notes/notes.records';
import { isDuplicable } from './frais-view';

const { NoteAuControle, NoteEnSaisie, NoteSoumise } = TypeAffichageNote;
const ordinary = { etatNote: EtatNote.EnSaisie, fraisLight: {} } as ConsultationFrais;
const perdiem = { ...ordinary, perdiem: {} } as ConsultationFrais;

it('duplicates only what was entered by hand, in a note in entry', () => {
  expect(isDuplicable(ordinary, NoteEnSaisie)).toBe(true);
  expect(isDuplicable(ordinary, NoteAuControle)).toBe(false);
  expect(isDuplicable({ ...ordinary, etatNote: EtatNote.AuControle }, NoteSoumise)).toBe(false);
  expect(isDuplicable(perdiem, NoteEnSaisie)).toBe(false);
  for (const flag of [
    'isDepensePerso',
    'isFraisCarte',
    'isFraisCartePerso',
    'isFraisCarteSociete',
    'isFromFraisRefuse',
  ])
    expect(isDuplicable({ ...ordinary, fraisLight: { [flag]: true } } as never, NoteEnSaisie), flag).toBe(false);
});
