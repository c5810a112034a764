import { day } from './days.ts';
import { nature } from './natures.ts';

/** Who pays the card: the employee, the company, or the employee out of an advance. */
export const Debit = { own: 0, company: 1, advance: 2 } as const;

/** What a line is: a private purchase, or one to be put into a note. */
export const LineType = { personal: 0, professional: -1 } as const;

export const cards = () => [
  { id: 1, owner: 1, libelle: 'Payment card 4417', typeDebit: Debit.own as number },
  { id: 2, owner: 1, libelle: 'Company card 9020', typeDebit: Debit.company as number },
  { id: 3, owner: 1, libelle: 'Advance card 3356', typeDebit: Debit.advance as number },
  { id: 4, owner: 1, libelle: 'Company card 7731', typeDebit: Debit.company as number },
  { id: 5, owner: 2, libelle: 'Company card 1188', typeDebit: Debit.company as number },
];

const line = (id: number, cardId: number, ago: number, amount: number, lieu: string, code?: string) => ({
  id,
  cardId,
  type: LineType.professional as number,
  dateAchat: day(-ago).replace('Z', ''),
  montantTTC: amount,
  montantDevise: 0,
  codeDevise: 'EUR',
  lieu,
  nature: nature(code) ?? null,
});

export type CardLine = ReturnType<typeof line>;

const personal = { type: LineType.personal };

/** The first has the amount of a receipt that Alice still has to enter; nothing was bought with the last of her cards. */
export const cardLines = (): CardLine[] => [
  line(1, 1, 2, 48.6, 'CHEZ COLETTE LYON'),
  line(2, 1, 4, 23.9, 'LIBRAIRIE DU PORT', 'FOU'),
  { ...line(3, 1, 7, 17.05, 'LONDON TAXI 0412'), montantDevise: 14.5, codeDevise: 'GBP' },
  line(4, 2, 3, 62, 'PARKING GARE DE LYON', 'PAR'),
  { ...line(5, 1, 13, 31.5, 'CINEMA LES HALLES'), ...personal },
  line(6, 2, 6, 86, 'RAIL EXPRESS', 'TRA'),
  { ...line(7, 2, 8, 12.4, 'FLEURS DU MARCHE', 'DIV'), ...personal },
  { ...line(8, 2, 9, 39.9, ''), ...personal },
  line(9, 3, 10, 54.2, 'STATION RELAIS SUD', 'CAR'),
  { ...line(10, 3, 11, 19.99, 'DISQUES ET CIE'), ...personal },
  line(11, 5, 5, 44, 'BRASSERIE DU NORD', 'REP'),
];
