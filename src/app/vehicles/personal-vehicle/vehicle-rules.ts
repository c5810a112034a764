/*
 * Decides how a change of date, kind, type approval or the "no rate" box affects the other fields.
 * Each rule first puts in the new value, then works out from the changed form which fields are
 * visible and mandatory. The CO₂ rate is the centre of it: a document names one only for a
 * European car first registered after the cut-off. The rules look at the current flags as little
 * as they can, so the same choices made in another order may end in other flags.
 */
import { withValues } from '@app/core/forms/with-values';
import type { FieldConfig } from '@app/core/forms/field-config';
import { dayOf } from '@app/domain/format/local-date';
import {
  type Choix,
  GenreVehicule,
  type SaisieVehiculePersonnel,
  TypeReception,
} from '@app/domain/vehicles/vehicule-personnel.records';

/** Registration documents of cars name a CO₂ rate since the day after. */
const CUT_OFF = '2004-06-01';

type Flags = Partial<Pick<FieldConfig, 'isVisible' | 'isObligatoire'>>;
type Form = SaisieVehiculePersonnel;

/**
 * These sets are merged over a field, so its value, label and isModifiable stay as they are.
 */
const MANDATORY: Flags = { isVisible: true, isObligatoire: true };
const OPTIONAL: Flags = { isVisible: true, isObligatoire: false };
const HIDDEN: Flags = { isVisible: false, isObligatoire: false };

const isCar = ({ genreField }: Form) => genreField.value?.id === GenreVehicule.Voiture;
const isEuropean = ({ typeReceptionField }: Form) => typeReceptionField.value?.id === TypeReception.Communautaire;
/**
 * ISO days sort as text in the order of the calendar: "2004-06-02" is greater than the cut-off,
 * "2004-06-01" is not. An empty or unreadable date is never recent.
 */
const isRecent = ({ dateCirculationField: { value } }: Form) =>
  !!value && !Number.isNaN(Date.parse(value)) && dayOf(value) > CUT_OFF;

/** Its registration document names a CO₂ rate. */
const hasRate = (form: Form) => isCar(form) && isEuropean(form) && isRecent(form);

/**
 * 0 and false count as values, so a rate of 0 is not taken for a gap.
 */
export const isNone = (value: unknown): value is null | undefined | '' =>
  value === null || value === undefined || value === '';

/** The form after a change of its first registration date, none being one too. */
export function withDateCirculation(form: Form, date: string | null): Form {
  const changed = withValues(form, { dateCirculationField: date });
  // With no date the rate can no longer be demanded, but it stays in or out of sight as before.
  if (!date) return withFlags(changed, { tauxCo2Field: { isObligatoire: false } });
  if (!isCar(changed) || !isEuropean(changed)) return changed;
  // For a European car, 2020-05-04 demands the rate, hides the box and removes its tick;
  // 2001-01-01 hides the rate and offers the box.
  return isRecent(changed)
    ? unticked(withFlags(changed, { tauxCo2Field: MANDATORY, pasTauxCO2RenseigneField: { isVisible: false } }))
    : withFlags(changed, { tauxCo2Field: HIDDEN, pasTauxCO2RenseigneField: { isVisible: true } });
}

export function withGenre(form: Form, genre: Choix<GenreVehicule>): Form {
  const changed = withValues(form, { genreField: genre });
  // A motorbike swaps one power field for the other. Its rate may stay in sight but is not
  // demanded.
  if (genre.id === GenreVehicule.Moto) {
    return withFlags(changed, {
      puissanceFiscaleField: HIDDEN,
      puissanceFiscaleMotoField: MANDATORY,
      tauxCo2Field: { isObligatoire: false },
    });
  }
  const powered = withFlags(changed, { puissanceFiscaleField: MANDATORY, puissanceFiscaleMotoField: HIDDEN });
  // Any other kind than a car keeps the flags of its rate.
  if (genre.id !== GenreVehicule.Voiture) return powered;
  // hasRate depends on values alone, so it gives the same answer before and after the flags are
  // set.
  return unticked(withFlags(powered, { tauxCo2Field: hasRate(changed) ? MANDATORY : HIDDEN }));
}

export function withTypeReception(form: Form, type: Choix<TypeReception>): Form {
  const changed = withValues(form, { typeReceptionField: type });
  if (type.id === TypeReception.Communautaire) {
    // An old vehicle, a motorbike or one without a date takes the new approval and no other
    // change.
    if (!hasRate(changed)) return changed;
    return unticked(
      withFlags(changed, {
        tauxCo2Field: OPTIONAL,
        pasTauxCO2RenseigneField: { isVisible: false },
        puissanceFiscaleField: MANDATORY,
      }),
    );
  }
  // A rate already there, even 0, only stops being mandatory; the box and the power keep their
  // flags. Without one, rate and power both become optional and the box appears.
  if (!isNone(form.tauxCo2Field?.value)) return withFlags(changed, { tauxCo2Field: { isObligatoire: false } });
  return withFlags(changed, {
    tauxCo2Field: OPTIONAL,
    pasTauxCO2RenseigneField: { isVisible: true },
    puissanceFiscaleField: OPTIONAL,
  });
}

/** The rate that was typed stays, out of sight. */
export function withPasTauxCO2Renseigne(form: Form, isTicked: boolean): Form {
  const changed = withValues(form, { pasTauxCO2RenseigneField: isTicked });
  // Removing the tick brings the rate back into sight, but demands it only from a recent European
  // car.
  return withFlags(changed, { tauxCo2Field: isTicked ? HIDDEN : hasRate(changed) ? MANDATORY : OPTIONAL });
}

/** Where the document names a rate, nobody can say that it names none. */
const unticked = (form: Form): Form => (hasRate(form) ? withValues(form, { pasTauxCO2RenseigneField: false }) : form);

/** A field that the company does not have stays away. */
function withFlags(form: Form, flags: Partial<Record<keyof Form, Flags>>): Form {
  // Without this filter, the spread would create a field made of flags alone, with no value or
  // label.
  const changed = Object.entries(flags)
    .filter(([name]) => form[name as keyof Form])
    .map(([name, flag]) => [name, { ...form[name as keyof Form], ...flag }]);
  return { ...form, ...(Object.fromEntries(changed) as Partial<Form>) };
}
