/*
 * Describes the simple fields as data: which control shows each, which `champ` reports its
 * changes, and which extra rules it has. A component looks an entry up by name through
 * `plainField`, so another field of a known kind needs only another entry here.
 */
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import type { FieldRules } from '@app/ui-kit/forms/build-control';

/**
 * A new kind of control also needs its own case in the template that switches on `control`, or the
 * field stays empty.
 */
interface Plain {
  control: 'checkbox' | 'nif' | 'number' | 'text' | 'textarea' | 'time';
  champ: ChampFrais;
  /**
   * Called with whether the field is mandatory, so that rules can differ by it; left out where
   * there is nothing to add.
   */
  rules?: (isObligatoire: boolean) => FieldRules;
}

/** The fields that hold a text, a number, a time or a yes, by their names in the form. */
export const PLAIN_FIELDS = {
  city: { control: 'textarea', champ: ChampFrais.City },
  destination: { control: 'text', champ: ChampFrais.Destination },
  distance: { control: 'number', champ: ChampFrais.Distance },
  exceptionnel: { control: 'checkbox', champ: ChampFrais.Exceptionnel },
  heureArrivee: { control: 'time', champ: ChampFrais.HeureArrivee },
  heureDepart: { control: 'time', champ: ChampFrais.HeureDepart },
  hotelRestaurant: { control: 'text', champ: ChampFrais.HotelRestaurant },
  motif: { control: 'text', champ: ChampFrais.Motif },
  nif: { control: 'nif', champ: ChampFrais.Nif, rules: () => ({ validateNif: true }) },
  nombre: { control: 'number', champ: ChampFrais.Nombre },
  nombreLitres: {
    control: 'number',
    champ: ChampFrais.NombreLitres,
    // A mandatory amount gets a bound just above zero, so 0 falls below it while 0.5 passes. An
    // optional one may be 0.
    rules: (isObligatoire) => ({ min: isObligatoire ? 0.0001 : 0 }),
  },
  nomPrestataire: { control: 'textarea', champ: ChampFrais.NomPrestataire },
  nonComptabilise: { control: 'checkbox', champ: ChampFrais.NonComptabilise },
  nonPaye: { control: 'checkbox', champ: ChampFrais.NonPaye },
  numFacture: { control: 'text', champ: ChampFrais.NumFacture },
  remarque: {
    control: 'textarea',
    champ: ChampFrais.Remarque,
    // The rule is switched on for a mandatory remark only.
    rules: (isObligatoire) => ({ isOnlyWhiteSpaceRequiredFieldError: isObligatoire }),
  },
  time: { control: 'time', champ: ChampFrais.Time },
  villeArrivee: { control: 'text', champ: ChampFrais.VilleArrivee },
  villeDepart: { control: 'text', champ: ChampFrais.VilleDepart },
} satisfies Record<string, Plain>;

export type PlainName = keyof typeof PLAIN_FIELDS;

/**
 * The table keeps the exact type of each entry, and most entries have no `rules`. Returning
 * `Plain` lets callers read that optional member whatever the name.
 */
export const plainField = (name: PlainName): Plain => PLAIN_FIELDS[name];
