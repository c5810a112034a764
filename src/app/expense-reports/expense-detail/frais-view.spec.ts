/*
 * Checks isDuplicableInDetail against an expense that passes, then changes one condition at a
 * time: the origin, the state of the note, the per diem and the five flags of fraisLight. The
 * records hold just the fields that the function reads, hence the casts.
 */
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { EtatNote, TypeAffichageNote } from '@app/domain/notes/notes.records';
import { isDuplicableInDetail } from './frais-view';

const { NoteAuControle, NoteEnSaisie, NoteSoumise } = TypeAffichageNote;
const ordinary = { etatNote: EtatNote.EnSaisie, fraisLight: {} } as ConsultationFrais;
/**
 * An empty object is enough, since the function asks whether perdiem is truthy and reads nothing
 * inside it.
 */
const perdiem = { ...ordinary, perdiem: {} } as ConsultationFrais;

it('duplicates only what was entered by hand, in a note in entry', () => {
  expect(isDuplicableInDetail(ordinary, NoteEnSaisie)).toBe(true);
  expect(isDuplicableInDetail(ordinary, NoteAuControle)).toBe(false);
  expect(isDuplicableInDetail({ ...ordinary, etatNote: EtatNote.AuControle }, NoteSoumise)).toBe(false);
  expect(isDuplicableInDetail(perdiem, NoteEnSaisie)).toBe(false);
  for (const flag of [
    'isDepensePerso',
    'isFraisCarte',
    'isFraisCartePerso',
    'isFraisCarteSociete',
    'isFromFraisRefuse',
  ])
    expect(isDuplicableInDetail({ ...ordinary, fraisLight: { [flag]: true } } as never, NoteEnSaisie), flag).toBe(
      false,
    );
});
