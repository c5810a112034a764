/*
 * Settles how a card looks: the word for its state, the body that draws it, its picture and the
 * button that opens the rest. All but the word start from the kind that cardKind finds, so the
 * pieces of one card agree with each other.
 */
import type { TextKey } from '@app/core/texts/text-key';
import { EtatPrestation, type Prestation, TypePrestation } from '@app/domain/travel/prestation.records';
import { type CardKind, cardKind } from './card-kind';

/** A ticket that is issued has no word of its own on its card. */
const STATUS_TEXTS: Readonly<Partial<Record<EtatPrestation, TextKey>>> = {
  [EtatPrestation.Demande]: 'demande',
  [EtatPrestation.AReserver]: 'aReserver',
  [EtatPrestation.Reservee]: 'reserveAConfirmer',
  [EtatPrestation.AConfirmer]: 'aConfirmer',
  [EtatPrestation.Confirmee]: 'confirme',
  [EtatPrestation.AAnnuler]: 'aAnnuler',
  [EtatPrestation.Annulee]: 'annulee',
  [EtatPrestation.Voyagee]: 'voyagee',
};

/**
 * Gives undefined for Emise, and the caller has to do without a word then.
 */
export const getStatus = (statut: EtatPrestation): TextKey | undefined => STATUS_TEXTS[statut];

type Body = 'journey' | 'road' | 'meeting' | 'memo' | 'other';

interface Look {
  readonly body: Body;
  readonly picture: string;
}

/**
 * Several kinds share a body. A new kind does not compile until it has its line here.
 */
export const LOOKS: Readonly<Record<CardKind, Look>> = {
  avion: { body: 'journey', picture: 'avion1' },
  train: { body: 'journey', picture: 'train1' },
  avionTrain: { body: 'journey', picture: 'avion3' },
  location: { body: 'road', picture: 'voiture2' },
  taxi: { body: 'road', picture: 'voiture3' },
  vehicule: { body: 'road', picture: 'voiture1' },
  rendezVous: { body: 'meeting', picture: 'all3' },
  memo: { body: 'memo', picture: '' },
  autre: { body: 'other', picture: 'all6' },
  service: { body: 'other', picture: 'all2' },
};
/**
 * Both sorts of vehicle are of the kind 'vehicule', so the traveller's own needs its picture
 * outside the table.
 */
const OWN_CAR = 'all9';

/**
 * Expects an element that has a card: without a kind the lookup fails on undefined. A company
 * vehicle gives voiture1.png, the traveller's own all9.png.
 */
export function cardPicture(presta: Prestation): string {
  const isOwnCar = presta.typePrestation === TypePrestation.VehiculePersonnel;
  return `url(assets/next-voyages/${isOwnCar ? OWN_CAR : LOOKS[cardKind(presta)!].picture}.png)`;
}

interface Toggle {
  readonly icon: string;
  readonly text: TextKey;
}

/** What opens the rest of a card, if there is a rest. */
export function cardToggle(presta: Prestation): Toggle | undefined {
  const { commentaire, dossier1, remarque } = presta;
  switch (cardKind(presta)) {
    case 'rendezVous':
      return dossier1?.libelle || commentaire ? { icon: 'chatbubble-outline', text: 'description' } : undefined;
    case 'vehicule':
      return remarque ? { icon: 'search', text: 'detail' } : undefined;
    case 'taxi':
      return { icon: 'add', text: 'detail' };
    default:
      return { icon: 'search', text: 'detail' };
  }
}
