import { day } from './days.ts';
import { nature } from './natures.ts';

/** Who pays the card: the employee, or the company. */
export const Debit = { own: 0, company: 1 } as const;

/** What a line is: a private purchase, or one to be put into a note. */
export const LineType = { personal: 0, professional: -1 } as const;

export const cards = () => [
  { id: 1, owner: 1, libelle: 'Payment card 4417', typeDebit: Debit.own },
  { id: 2, owner: 1, libelle: 'Company card 9020', typeDebit: Debit.company },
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

/** The first has the amount of a receipt that Alice still has to enter. */
export const cardLines = (): CardLine[] => [
  line(1, 1, 2, 48.6, 'CHEZ COLETTE LYON'),
  line(2, 1, 4, 23.9, 'LIBRAIRIE DU PORT', 'FOU'),
  { ...line(3, 1, 7, 17.05, 'LONDON TAXI 0412'), montantDevise: 14.5, codeDevise: 'GBP' },
  line(4, 2, 3, 62, 'PARKING GARE DE LYON', 'PAR'),
];
