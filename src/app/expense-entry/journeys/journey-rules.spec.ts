/*
 * Runs canAddTrajet over a table of entries and expected answers. Without journeys the shared
 * fields decide; with journeys the last one does.
 */
import type { SaisieAssistantKm, TrajetAssistantKm } from '@app/domain/expense-form/assistant-km.records';
import { canAddTrajet } from './journey-rules';

/**
 * Called without a value it makes the missing case: obligatory and null. With '' it counts as
 * filled, which the remark case relies on.
 */
const needed = (value: unknown = null) => ({ value, isObligatoire: true });
const optional = { value: null, isObligatoire: false };

/**
 * Complete as it stands; the changes are spread last and so win over these fields. An address set
 * to optional still blocks, because its value is null and addresses are needed whatever the flag
 * says.
 */
const journey = (changes: object = {}) =>
  ({
    dateDepartField: needed('2026-03-05'),
    adresseDepartField: needed({}),
    adresseArriveeField: needed({}),
    heureDepartField: optional,
    heureArriveeField: optional,
    remarqueField: optional,
    ...changes,
  }) as TrajetAssistantKm;
/**
 * Vehicle and file are left out here, and an absent field counts as not needed.
 */
const entry = (trajets: TrajetAssistantKm[], changes: object = {}) =>
  ({ natureField: needed({ id: 1 }), trajets, ...changes }) as SaisieAssistantKm;

describe('another journey', () => {
  it.each([
    ['first of all', entry([]), true],
    ['without a nature', entry([], { natureField: needed() }), false],
    ['without the vehicle it needs', entry([], { vehiculeField: needed() }), false],
    ['without a vehicle it does not need', entry([], { vehiculeField: optional }), true],
    ['without the file it needs', entry([], { dossier1Field: needed() }), false],
    ['after a complete one', entry([journey()]), true],
    [
      'after a complete one, whatever came before',
      entry([journey({ adresseArriveeField: optional }), journey()]),
      true,
    ],
    ['after one that leads nowhere', entry([journey(), journey({ adresseArriveeField: optional })]), false],
    ['after one on a wrong day', entry([journey({ dateDepartInvalide: true })]), false],
    ['after one without its time', entry([journey({ heureArriveeField: needed() })]), false],
    ['after one whose remark was emptied', entry([journey({ remarqueField: needed('') })]), true],
    ['after one without its file', entry([journey({ dossierTrajetField: needed() })]), false],
  ])('%s', (_, model, expected) => expect(canAddTrajet(model)).toBe(expected));
});
