/*
 * Holds the settings and values with which the form controls are shown in their various states.
 * Small helpers build them: `field` fills in the usual flags, while `locked` and `mandatory` each
 * change one of them. The exported constants group the results, from plain fields to amounts, VAT,
 * guests, receipts and zones. They are built once, when the module loads, and shared by whoever
 * imports them.
 */
import { UniteDistance } from '@app/core/session/user';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import type { FieldConfig } from '@app/core/forms/field-config';
import type { Devise } from '@app/core/records';
import {
  type InvitesConfig,
  type JustifConfig,
  type MontantDeviseConfig,
  type TvaConfig,
  type UniteCours,
  type Zone,
  ZoneType,
} from '@app/domain/expense-form/champs.records';

/**
 * `more` is spread last, so it wins over each default: field('Texte', mandatory) is visible and
 * editable, and differs from field('Texte') only in being mandatory. T follows from the arguments;
 * where a wider type is wanted it is written out, as for `day`.
 */
const field = <T>(value: T, more: Partial<FieldConfig<T>> = {}): FieldConfig<T> => ({
  value,
  libelleField: 'Label',
  isVisible: true,
  isObligatoire: false,
  isModifiable: true,
  ...more,
});

const euro: Devise = { id: 1, code: 'EUR', libelle: 'Euro', nbDecimales: 2, isFavorite: true };
const dollar: Devise = { id: 2, code: 'USD', libelle: 'US dollar', nbDecimales: 2, isFavorite: false };
const locked = { isModifiable: false } as const;
const mandatory = { isObligatoire: true } as const;
/**
 * A read-only amount in euros: amount(80) holds { value: 80, devise: euro }. Its label stays
 * 'Label' unless a later spread replaces it, as `allowance` does.
 */
const amount = (value: number) => field({ value, devise: euro }, locked);

/**
 * `empty` is mandatory without a value, and `locked` has a value that cannot be edited. The month
 * and the week use dates at the end of their period: 31 March, and 16 March 2025, a Sunday. The
 * exchange rate pairs 1 in euros with 1.085 in dollars.
 */
export const FIELDS = {
  text: field('Texte', mandatory),
  chosen: field({ id: 1, code: 'FR', libelle: 'France' }, mandatory),
  date: field('2025-03-14'),
  empty: field(null, { ...mandatory, libelleField: 'Empty' }),
  locked: field('Texte', { ...locked, libelleField: 'Locked' }),
  number: field(12.5, { libelleField: 'Number', maxValue: 500 }),
  nif: field('', { libelleField: 'Tax number' }),
  textarea: field('Texte', { libelleField: 'Long text' }),
  checkbox: field(true, { libelleField: 'Checkbox' }),
  profil: field('Texte', { libelleField: 'Personal data' }),
  time: field('14:05', { libelleField: 'Time' }),
  day: { ...field<string | null>('2025-03-14T00:00:00Z', { libelleField: 'Day' }), typeFormat: 1 },
  month: { ...field<string | null>('2025-03-31T12:00:00Z', { libelleField: 'Month' }), typeFormat: 2 },
  week: { ...field<string | null>('2025-03-16T00:00:00Z', { libelleField: 'Week' }), typeFormat: 3 },
  devise: field(euro, { libelleField: 'Currency' }),
  langue: field({ id: 1, code: 'fr-FR', libelle: 'Français' }, { libelleField: 'Language' }),
  service: field(null, { libelleField: 'Department' }),
  dossier: field(null, { libelleField: 'Project' }),
  nature: field(null, { libelleField: 'Nature' }),
  adresse: field(null, { libelleField: 'Address' }),
  uniteCours: field<UniteCours>(
    { unite: 1, cours: 1.085, uniteDevise: euro, coursDevise: dollar },
    { ...mandatory, libelleField: 'Exchange rate' },
  ),
};

/**
 * A field that contains fields: the figure and the currency each have their own label and flags.
 * The 120 stands both in the outer value and in montantConfig, so change the two together.
 */
export const AMOUNT: MontantDeviseConfig = {
  ...field({ value: 120 }),
  montantConfig: field(120, { ...mandatory, libelleField: 'Amount' }),
  deviseConfig: field(euro, { ...mandatory, libelleField: 'Currency' }),
  limite: { typeLim: 4 },
};

/**
 * `warning` copies AMOUNT and replaces only `limite`, so AMOUNT itself keeps its own. In `count`,
 * the value 600 lies above limite2, which is 500.
 */
export const FIGURES = {
  amounts: { montantDeviseTicketField: AMOUNT, montantRemboursableField: amount(80) },
  warning: { montantDeviseTicketField: { ...AMOUNT, limite: { typeLim: 2, l1: 'More than the usual 80 €.' } } },
  refund: amount(80),
  allowance: { ...amount(42.7), libelleField: 'Allowance' },
  distance: {
    ...field({ distance: 218 }),
    fromField: field({ formattedAddress: 'Lille' }),
    toField: field({ formattedAddress: 'Paris' }),
    uniteDistance: UniteDistance.km,
  },
  count: { nombreField: { ...field(600), typeLibelle: 2, typeDepassement: 4, limite2: 500 } },
};

/**
 * Three rates are on offer and two are chosen; idTaux must match the id of an offered rate. The
 * amounts fit a total of 120 with tax: 100 at 20 % contains 100 × 20 / 120 = 16.67, and 20 at 10 %
 * contains 20 × 10 / 110 = 1.82.
 */
export const VAT: TvaConfig = field(
  {
    taux: [
      { id: 1, valeur: 20 },
      { id: 2, valeur: 10 },
      { id: 3, valeur: 5.5 },
    ],
    tauxChoisis: [
      { idTaux: 1, valeur: 20, mntTVATicket: 16.67 },
      { idTaux: 2, valeur: 10, mntTVATicket: 1.82 },
    ],
    typeTauxTVA: 2,
  },
  { libelleField: 'VAT' },
);

/**
 * One guest for each typeInvite from 1 to 4, with different details filled in, then a blank one
 * whose id and type are 0.
 */
export const GUESTS: InvitesConfig = {
  ...field(
    {
      invites: [
        { id: 1, nom: 'Martin', prenom: 'Zoé', typeInvite: 1, societe: 'Sales', idFavoris: 4 },
        { id: 2, nom: 'Lopez', prenom: 'Ana', typeInvite: 2, societe: 'Acme', fonction: 'Buyer' },
        { id: 3, nom: 'Roux', prenom: 'Paul', typeInvite: 3, numRPPS: '10003456789', numConvention: 'C-12' },
        { id: 4, nom: 'Petit', prenom: 'Léa', typeInvite: 4 },
        { id: 0, nom: '', prenom: '', typeInvite: 0 },
      ],
    },
    mandatory,
  ),
};

/**
 * The id also serves as gedDocId, so receipts with different ids point to different documents
 * unless `more` says otherwise.
 */
const receipt = (id: number, more: Partial<Justificatif>): Justificatif => ({
  id,
  idPersonne: 1,
  idNote: 1,
  gedDocId: id,
  ocrId: null,
  ocrMontant: 0,
  ocrDateFrais: '',
  ocrDevise: 'EUR',
  ocrGroupeNature: '',
  dateStockage: '2025-03-14',
  mimeType: 'application/pdf',
  token: 'sample',
  ...more,
});

/**
 * Both lists are mandatory. `some` pairs a receipt that has a memo and an idHacienda with one that
 * has the defaults alone.
 */
export const RECEIPTS: Record<'none' | 'some', JustifConfig> = {
  none: { ...field([], mandatory), displayCasePasDeJustif: true, noJustificatifValue: false },
  some: field([receipt(1, { memo: 'Lunch with the team', idHacienda: 7 }), receipt(2, {})], mandatory),
};

/**
 * Each zone has its own `numero`, from 1 to 6. The first two are both of type Text and differ in
 * `controlee`. The last is mandatory, empty and locked at once, so typing cannot complete it.
 */
export const ZONES: Zone[] = [
  {
    ...field('Texte', { libelleField: 'Zone: text', maxLength: 20 }),
    numero: 1,
    type: ZoneType.Text,
    controlee: false,
  },
  { ...field('A1', { libelleField: 'Zone: list' }), numero: 2, type: ZoneType.Text, controlee: true },
  { ...field('2025-03-14', { libelleField: 'Zone: date' }), numero: 3, type: ZoneType.Date },
  { ...field(12, { libelleField: 'Zone: number' }), numero: 4, type: ZoneType.Number },
  { ...field(true, { libelleField: 'Zone: checkbox' }), numero: 5, type: ZoneType.Checkbox },
  {
    ...field('', { ...mandatory, ...locked, libelleField: 'Zone: locked' }),
    numero: 6,
    type: ZoneType.Text,
    controlee: false,
  },
];
