/*
 * Brings travellers with their bookings and travellers known by name to one shape, the organiser
 * on one side and the companions on the other.
 */
import type { VoyageControle } from '@app/domain/travel/controle.records';
import type { VoyageurGroupe } from '@app/domain/travel/voyage-en-groupe.service';

/** Those who travel together, apart from one another. */
export interface Groupe {
  organisateur?: VoyageurGroupe;
  accompagnants: VoyageurGroupe[];
}

/**
 * Only the number 1 marks the organiser; any other value makes a companion.
 */
const organises = ({ isOrganisateur }: VoyageurGroupe) => isOrganisateur === 1;

/**
 * Counts on at most one organiser: find keeps the first, while the filter drops everyone marked as
 * such.
 */
export const groupOf = (voyageurs: VoyageurGroupe[]): Groupe => ({
  organisateur: voyageurs.find(organises),
  accompagnants: voyageurs.filter((voyageur) => !organises(voyageur)),
});

/** An approver knows the travellers by name only. */
export const groupOfNames = (voyage: Pick<VoyageControle, 'organisateur' | 'accompagnants'>): Groupe => ({
  organisateur: voyage.organisateur ? { isOrganisateur: 1, voyageur: voyage.organisateur } : undefined,
  accompagnants: voyage.accompagnants.map((voyageur) => ({ isOrganisateur: 0, voyageur })),
});
