/*
 * Turns an entered expense into the flat list of rows shown as its details, leaving out what holds
 * nothing. The small helpers return an array with one row or none, so one long list can spread
 * them all, and the order of that list is the order on the page. Labels and texts leave here
 * translated and formatted. The context takes away further rows for a per diem or a rejected
 * expense.
 */
import type { CodeLibelle, Montant } from '@app/core/records';
import { UniteDistance } from '@app/core/session/user';
import type { TextKey } from '@app/core/texts/text-key';
import type { TranslateService } from '@app/core/texts/translate.service';
import type { FormatService } from '@app/domain/format/format.service';
import type { FraisSaisi, ZoneSaisie } from '@app/domain/notes/frais-saisi.records';

/** One thing that was entered: a text, or a box. */
export interface FraisRow {
  /**
   * Already translated or, for a company field, the label that came with the field.
   */
  readonly label: string;
  readonly text?: string;
  /**
   * Undefined means that the row has no box, false that its box is not ticked, so a reader has to
   * compare with undefined.
   */
  readonly isTicked?: boolean;
  readonly icon?: string;
  /** Classes of an icon font. */
  readonly qelIcon?: string;
  /** Leaves room for another one beside it. */
  readonly isHalf?: boolean;
}

export interface FraisContext {
  /** Its remark and its amounts stand with the days. */
  isPerdiem: boolean;
  /**
   * Makes the choice stricter: company fields holding 0 or an unticked box go, and so does a rate
   * between a currency and itself.
   */
  isRejected: boolean;
}

type Look = Pick<FraisRow, 'icon' | 'qelIcon' | 'isHalf'>;

const HALF: Look = { isHalf: true };
const TOWN: Look = { icon: 'location-sharp', isHalf: true };
/**
 * By type of address. Another type finds undefined, and spreading that adds nothing, so its row
 * simply has no icon.
 */
const ADDRESSES: Readonly<Record<number, Look | undefined>> = {
  1: { icon: 'home' },
  2: { qelIcon: 'qel qel-entreprise' },
};
/**
 * Compared as an exact string, so the same moment written in another way would be shown as a time.
 */
const NO_TIME = '0001-01-01T00:00:00Z';
/**
 * A type that is not listed has no label and therefore gives no row.
 */
const DEDUCTIONS: Readonly<Record<number, TextKey | undefined>> = {
  1: 'deductionTrajDomTravail',
  2: 'deductionTrajForfaitaire',
};
/**
 * The types that need a treatment of their own; a company field of another type is shown as plain
 * text.
 */
const Zone = { Date: 2, Box: 4 } as const;

/** All that was entered for an expense, without what was left out. */
export function fraisRows(
  frais: FraisSaisi,
  { isPerdiem, isRejected }: FraisContext,
  translate: TranslateService,
  format: FormatService,
): FraisRow[] {
  // Null, undefined and an empty text give no row. "0" is a text like any other and would be
  // shown, so callers turn a number into an empty text where 0 means nothing, as for the litres.
  const row = (label: TextKey, text: string | null | undefined, look?: Look): FraisRow[] =>
    text ? [{ label: translate.translate(label), text, ...look }] : [];
  // The libelle decides, not the formatted text: a service with id 0 and an empty libelle gives no
  // row whatever the formatter makes of it. The text is formatted before this is called, so the
  // formatters also receive values that are missing.
  const item = (label: TextKey, value: CodeLibelle | null | undefined, text: string, look?: Look) =>
    value?.libelle ? row(label, text, look) : [];
  // Amounts of 0 or below count as not entered.
  const amount = (label: TextKey, value: Montant | null | undefined) =>
    value && value.montant > 0 ? row(label, format.formatCurrency(value.montant, value.devise.code), HALF) : [];
  // An unticked box gives no row here, unlike a box among the company fields, which zone can show
  // as unticked.
  const box = (label: TextKey, isTicked: boolean): FraisRow[] =>
    isTicked ? [{ label: translate.translate(label), isTicked }] : [];
  // Anything but miles is written as kilometres, also when the expense has no unit.
  const distance = (value: number) =>
    `${value} ${translate.translate(frais.uniteDistance === UniteDistance.miles ? 'mi' : 'km')}`;

  // The functions called here stand below the return; as declarations they are hoisted and can
  // already be used.
  return [
    ...item('service', frais.service, format.formatService(frais.service)),
    ...item('dossier1', frais.dossier1, format.formatDossier(frais.dossier1)),
    ...item('dossier2', frais.dossier2, format.formatDossier(frais.dossier2)),
    ...item('dossier3', frais.dossier3, format.formatDossier(frais.dossier3)),
    ...item('pays', frais.pays, format.formatPays(frais.pays), HALF),
    ...row('uniteCours', rate(), HALF),
    ...row('nombreDeLitres', frais.nombreLitres > 0 ? String(frais.nombreLitres) : '', HALF),
    ...row('vehicule', frais.numPlaque, HALF),
    ...row('destination', frais.destination),
    ...row('nif', frais.nif),
    ...row('nomDuPrestataire', frais.nomPrestataire),
    ...item('lieu', frais.lieu, format.formatLieu(frais.lieu)),
    ...row('hotelRestaurant', frais.hotel),
    ...row('numeroDeFacture', frais.numeroFacture),
    ...row('villeDeDepart', frais.villeDepart, TOWN),
    ...row('villeDArrivee', frais.villeArrivee, TOWN),
    ...row('heureDeDepart', format.formatHour(frais.heureDepart), HALF),
    ...row('heureArrivee', format.formatHour(frais.heureArrivee), HALF),
    ...row('motif', frais.motif, HALF),
    ...row('heure', frais.time === NO_TIME ? '' : format.formatDate(frais.time, 'HH:mm')),
    ...row('ville', frais.city),
    ...row('remarque', isPerdiem ? '' : frais.remarque, { icon: 'pencil' }),
    ...(frais.listeZu ?? []).filter(isFilled).map(zone),
    ...count(),
    ...deduction(),
    ...(frais.trajetType ? [] : amount('montantForfait', frais.montantForfait)),
    ...(isPerdiem ? [] : amount('montantReel', frais.montantReel)),
    ...row('depart', frais.distancierAdrFrom, ADDRESSES[frais.typeAdresseDepart]),
    ...row('arrivee', frais.distancierAdrTo, ADDRESSES[frais.typeAdresseArrivee]),
    ...box('allerRetour', frais.distancierAR),
    ...box('nonPaye', frais.nonPaiement),
    ...box('nonComptabilise', frais.nonComptabilise),
    ...box('exceptionnel', frais.fraisExceptionnel),
  ];

  function rate(): string {
    // The empty object lets an expense without a rate pass through to the next line, where the
    // missing coursDevise gives an empty text and thus no row.
    const { uniteValeur, uniteDevise, coursValeur, coursDevise } = frais.uniteCours ?? {};
    if (!coursDevise || (isRejected && coursDevise.code === uniteDevise?.code)) return '';
    const [unit, price] = [
      format.formatCurrency(uniteValeur, uniteDevise?.code),
      format.formatCurrency(coursValeur, coursDevise.code),
    ];
    // 100 euros against 16,000 dollars becomes "€100.00 -> $16,000.00".
    return `${unit} -> ${price}`;
  }

  /** Of a rejected expense, a box that is not ticked and a number of 0 say nothing either. */
  function isFilled({ value }: ZoneSaisie): boolean {
    // Testing for truth everywhere would lose a 0 or an unticked box that was really entered, so
    // only null, undefined and an empty text are dropped unless the expense is rejected.
    return isRejected ? !!value : value !== null && value !== undefined && value !== '';
  }

  function zone({ type, libelleField: label, value }: ZoneSaisie): FraisRow {
    // Strictly true is ticked; a text or a 1 would show an empty box. Boxes take the full width,
    // other fields half of it.
    if (type === Zone.Box) return { label, isTicked: value === true };
    return { label, text: type === Zone.Date ? format.formatDay(value as string) : String(value), ...HALF };
  }

  function count(): FraisRow[] {
    const { nombre = 0, typeNombre, uniteDistance } = frais;
    // One or none is not worth a row. Beyond that typeNombre chooses the meaning: 3 gives "3" for
    // type 0, "2" for type 1, where the employee himself is taken off, and 36 of any other type is
    // a distance, "36 km" or "36 mi".
    if (nombre <= 1) return [];
    if (typeNombre === 0) return row('nombreMaj', String(nombre), HALF);
    if (typeNombre === 1) return row('nombreInvites', String(nombre - 1), HALF);
    return row(uniteDistance === UniteDistance.miles ? 'milesDeclares' : 'kmDeclares', distance(nombre), HALF);
  }

  function deduction(): FraisRow[] {
    const { distanceDeductionTrajetDomicileTravail: way, typeDeductionDomicileTravail: type } = frais;
    const label = DEDUCTIONS[type];
    // Needs both a known type and a distance above 0. Type 1 with 12 gives "12 km" under the label
    // for home to work; a missing distance fails the comparison and gives nothing.
    return label && way > 0 ? row(label, distance(way)) : [];
  }
}
