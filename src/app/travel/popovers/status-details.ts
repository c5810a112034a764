/*
 * Pairs the state of a booking with a text key and the words that fill its sentence.
 */
import type { TextKey } from '@app/core/texts/text-key';
import { EtatPrestation } from '@app/domain/travel/prestation.records';

/**
 * The key comes first, then the words in the order in which the sentence takes them.
 */
type Message = readonly [key: TextKey, ...args: string[]];

/** The sentence for a booking's state; its words stand in another order from state to state. */
export function statusDetails(statut: EtatPrestation, type: string, canal: string): Message | undefined {
  // For 'Train' and 'Agence', Demande passes Train, Agence, but Reservee passes Agence, Train. A
  // new state does not compile until it has its entry here.
  const messages: Readonly<Record<EtatPrestation, Message>> = {
    [EtatPrestation.Demande]: ['demandeDetails', type, canal],
    [EtatPrestation.AReserver]: ['aReserverDetails', type, canal],
    [EtatPrestation.Reservee]: ['reserveAConfirmerDetails', canal, type],
    [EtatPrestation.AConfirmer]: ['aConfirmerDetails', type, canal],
    [EtatPrestation.Confirmee]: ['confirmeDetails', canal, type],
    [EtatPrestation.Emise]: ['emiseDetails', canal, type],
    [EtatPrestation.AAnnuler]: ['aAnnulerDetails', canal, type],
    [EtatPrestation.Annulee]: ['annuleeDetails', canal, type],
    [EtatPrestation.Voyagee]: ['voyageeDetails', type],
  };
  return messages[statut];
}
