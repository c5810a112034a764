/*
 * Gives an expense of the nature group AUTRE its extra form fields, each joined with the value
 * that the expense stores for it.
 */
import type { Expense } from './expenses.ts';

const Kind = { text: 1, date: 2, number: 3, checkbox: 4 } as const;

/** Fields that this company has added to the expenses of its smaller natures. */
const ZONES = [
  { numero: 1, type: Kind.text, controlee: true, libelleField: 'Cost centre' },
  { numero: 2, type: Kind.date, controlee: false, libelleField: 'Day of the event' },
  { numero: 3, type: Kind.number, controlee: false, libelleField: 'People reached', maxValue: 500 },
  { numero: 4, type: Kind.checkbox, controlee: false, libelleField: 'Shared with a partner' },
  { numero: 5, type: Kind.text, controlee: false, libelleField: 'Partner', maxLength: 40 },
];

/**
 * Values are found by numero, and one never filled in becomes null. An expense of another group,
 * or without a nature, gets an empty list.
 */
export const zonesOf = (expense: Expense) =>
  expense.nature?.group === 'AUTRE'
    ? ZONES.map((zone) => ({
        ...zone,
        value: expense.zones[zone.numero] ?? null,
        isVisible: true,
        isObligatoire: false,
        isModifiable: true,
      }))
    : [];
