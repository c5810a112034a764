/*
 * Fixed sample data for one expense note and four of its expense lines, typed as the domain
 * records, so a required field added there has to be added here too. Small builders fill the
 * repeated code-and-label and amount shapes, and the later lines are made by spreading a plain one
 * and overriding what differs. The exported constants are shared objects: a consumer that changes
 * one changes it for its other readers as well.
 */
import { EtatNote, type Note } from '@app/domain/notes/notes.records';
import type { Frais } from '@app/domain/notes/frais.records';
import { MotifAbsence, TypeAbsence } from '@app/domain/format/absences';

/**
 * An empty choice is an object with id 0, not null; dossier2 and dossier3 both point to this same
 * object.
 */
const NONE = { id: 0, code: '', libelle: '' };
const item = (id: number, code: string, libelle: string) => ({ id, code, libelle });
/**
 * The currency falls back to euro: amount(48.2) gives { montant: 48.2, devise: { code: 'EUR' } }.
 */
const amount = (montant: number, code = 'EUR') => ({ montant, devise: { code } });

/**
 * The two service shares add up to 100 (60 + 40) and go with serviceEclat being true; dossierEclat
 * is false, and its list is empty.
 */
export const SAMPLE_NOTE: Note = {
  idNote: 1,
  numeroPiece: 1042,
  etatNote: EtatNote.EnSaisie,
  typeNote: { libelle: 'Mission', typeCompteur: 0, typeDisplayCompteurVehicule: 0 },
  montant: 1284.6,
  montantNet: 934.6,
  codeDevise: 'EUR',
  nomPers: 'Martin',
  prenomPers: 'Alice',
  dateImputation: '2026-03-01T00:00:00Z',
  typeAffichageDateSurNote: 2,
  labelVoyage: '1204 - Salon de Lyon',
  servicePersonne: item(1, 'COM', 'Commercial'),
  serviceAnal: item(1, 'COM', 'Commercial'),
  serviceEclat: true,
  listAffectationService: [
    { ...item(1, 'COM', 'Commercial'), affectation: 60 },
    { ...item(2, 'MKT', 'Marketing'), affectation: 40 },
  ],
  dossier1: item(3, 'P12', 'Salon'),
  dossier2: NONE,
  dossier3: NONE,
  dossierEclat: false,
  listAffectationDossier: [],
  dossierSuppletif: null,
  affichageDossierSuppletifCollab: false,
  affichageDossierSuppletifControleur: false,
  descriptif: 'Trois jours sur le stand, avec le repas des clients.',
  docNote: { idDocGed: 5, token: '', fileName: 'programme.pdf' },
  safsSurNote: [],
  limitesEnCumulSurNote: [],
  autoriserPerDiem: true,
  assistantTrajet: true,
};

/**
 * The spreads below are shallow: a line that does not override nature, absences or an amount holds
 * the very same object as this one.
 */
const PLAIN: Frais = {
  id: 1,
  dateFrais: '2026-03-05T00:00:00Z',
  nature: { ...item(1, 'RES', 'Restaurant'), icone: 'zmdi zmdi-cutlery' },
  montantRemboursableDevSaisie: amount(48.2),
  montantRemboursableDevSociete: amount(48.2),
  isPerdiem: false,
  isFraisCartePerso: false,
  isFraisCarteSociete: false,
  isFraisRefuse: false,
  isDepensePerso: false,
  isSaisieKm: false,
  typDepas: 0,
  typeDepassementLimiteCumul: 0,
  typeJustificatif: 1,
  justificatifs: [{}],
  absences: [],
};

/** A plain one, one with everything, a daily allowance, a private purchase. */
export const SAMPLE_FRAIS: readonly Frais[] = [
  PLAIN,
  {
    ...PLAIN,
    id: 2,
    nature: { ...item(2, 'HOT', 'Hébergement avec petit déjeuner'), icone: 'zmdi zmdi-hotel' },
    montantRemboursableDevSaisie: amount(1180.5, 'USD'),
    montantRemboursableDevSociete: amount(1085.2),
    isFraisCarteSociete: true,
    typDepas: 2,
    justificatifs: [{}, {}],
    absences: [{ reason: MotifAbsence.DayOff, absenceType: TypeAbsence.AMPM }],
  },
  { ...PLAIN, id: 3, isPerdiem: true, typDepas: 1, justificatifs: [] },
  { ...PLAIN, id: 4, isDepensePerso: true, isFraisCartePerso: true, justificatifs: [], typeJustificatif: 2 },
];
