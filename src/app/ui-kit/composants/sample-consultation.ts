/*
 * Supplies one made-up expense with the data that surrounds it: its summary, a per diem, a limit,
 * the person and the state of the note. Helpers build the amounts and the days of the per diem,
 * and the rest is written out. Several figures follow from one another but are not computed, so a
 * change to one has to be carried to the others by hand.
 */
import { EtatNote } from '@app/domain/notes/notes.records';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { StatutMarqueur } from '@app/domain/notes/frais.records';
import { ReglePerdiemAT, TypeDeplacementPerdiem, TypePerDiem } from '@app/domain/per-diem/per-diem.records';
import { TypeNature } from '@app/domain/reference/reference.records';

/**
 * Euros unless another code is given: amount(12) is { montant: 12, devise: { code: 'EUR' } }. In
 * the sample, 64.2 less 48.2 leaves the 16 of mtDepasTotal, all in USD, and the VAT of 4.38 is the
 * 10 % contained in 48.2.
 */
const amount = (montant: number, code = 'EUR') => ({ montant, devise: { code } });
/**
 * Shared by `frais` and `fraisLight`, so that both describe the same kind of expense.
 */
const nature = { id: 1, code: 'RES', libelle: 'Restaurant', icone: 'zmdi zmdi-cutlery' };
/**
 * `dateLigne` must be a full ISO text, as the first 11 characters keep the date and its T:
 * '2026-03-05T00:00:00Z' gives '2026-03-05T08:30:00Z' for the start. The per diem's totals count
 * two such days: 2 × 58 = 116, less 2 × 11.6 = 23.2, leaves 92.8, and lodging is 2 × 24 = 48.
 */
const day = (dateLigne: string, nom: string) => ({
  dateLigne,
  indemniteJour: 58,
  deductionJour: 11.6,
  indemniteHebergement: 24,
  nombreHebergement: 1,
  zone: { nom },
  heureDebut: `${dateLigne.slice(0, 11)}08:30:00Z`,
  heureFin: `${dateLigne.slice(0, 11)}19:00:00Z`,
});

/** An expense with a little of everything, and a per diem that no real one would have beside it. */
export const SAMPLE_CONSULTATION: ConsultationFrais = {
  frais: {
    id: 1,
    idNote: 1,
    dateFrais: '2026-03-05T00:00:00Z',
    nature,
    typeNature: TypeNature.Fixe,
    justificatifs: [],
    montantRemboursableDevSaisie: amount(48.2, 'USD'),
    montantReel: amount(64.2, 'USD'),
    devFrais: { id: 1, code: 'EUR', libelle: 'Euro', nbDecimales: 2, isFavorite: true },
    typDepas: 2,
    tva: { tauxChoisis: [{ valeur: 10, mntTVATicket: 4.38 }] },
    villeDepart: 'Paris',
    villeArrivee: 'Lyon',
    motif: 'Salon',
    nombreLitres: 0,
    nombre: 3,
    typeNombre: 1,
    uniteDistance: 1,
    typeDeductionDomicileTravail: 0,
    distanceDeductionTrajetDomicileTravail: 0,
    trajetType: 'Siège – Lyon',
    trajetReturn: true,
    typeAdresseDepart: 0,
    typeAdresseArrivee: 0,
    distancierAR: false,
    nonPaiement: false,
    nonComptabilise: false,
    fraisExceptionnel: true,
    listeInvites: [
      { id: 1, typeInvite: 1, nom: 'Leroy', prenom: 'Bruno' },
      { id: 2, typeInvite: 2, nom: 'Aubry', prenom: 'Hélène', societe: 'Ateliers Morel', fonction: 'Acheteuse' },
    ],
    marqueur: { statut: StatutMarqueur.EnAttente, personne: { id: 1, nom: 'Leroy', prenom: 'Bruno' } },
    refus: false,
  },
  fraisLight: {
    idPerdiem: 0,
    nature,
    dateFrais: '2026-03-05T00:00:00Z',
    montantRemboursableDevSaisie: amount(48.2, 'USD'),
    montantRemboursableDevSociete: amount(44.1),
    isDepensePerso: false,
    isFraisCarte: false,
    isFraisCartePerso: false,
    isFraisCarteSociete: false,
    isFromFraisRefuse: false,
    justifObligatoire: true,
    typeDepassementLimiteCumul: 1,
    mtDepasTotal: amount(16, 'USD'),
  },
  saf: { safsSurNote: [], linkedGuids: [] },
  perdiem: {
    typePerdiem: TypePerDiem.Autrichien,
    regleAT: ReglePerdiemAT.VingtQuatreHeures,
    perdiemTripMode: TypeDeplacementPerdiem.MultiTrip,
    dateDebut: '2026-03-05T08:30:00Z',
    dateFin: '2026-03-06T19:00:00Z',
    totalAllowance: 116,
    totalDeduction: 23.2,
    totalPerdiem: 92.8,
    indemniteHebergement: 48,
    lignes: [day('2026-03-05T00:00:00Z', 'Wien'), day('2026-03-06T00:00:00Z', 'Graz')],
  },
  limiteEnCumul: [
    {
      idLimiteEnCumulVal: 1,
      libelle: 'Repas du mois',
      typeDepassement: 1,
      typeLimiteEnCumul: 2,
      depassementNombre: 0,
      depassementMontant: amount(12),
    },
  ],
  personneDuFrais: { nomPers: 'Martin', prenomPers: 'Alice' },
  etatNote: EtatNote.AuControle,
};
