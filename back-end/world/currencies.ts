import list from '../../src/assets/devises.json' with { type: 'json' };

/** One euro in other currencies. */
const RATES: Record<string, number | undefined> = {
  EUR: 1,
  USD: 1.1,
  GBP: 0.85,
  PLN: 4.3,
  CHF: 0.95,
  CAD: 1.5,
  CZK: 25,
  DKK: 7.45,
  HUF: 390,
  JPY: 160,
  MAD: 10.8,
  NOK: 11.5,
  RON: 5,
  SEK: 11.2,
  TRY: 36,
  CNY: 7.8,
};

export interface Currency {
  id: number;
  code: string;
  nbDecimales: number;
}

const currencies: Currency[] = list;

export const currency = (code: string) =>
  currencies.find((each) => each.code === code.toUpperCase()) ?? { id: 978, code: 'EUR', nbDecimales: 2 };

export const currencyById = (id: unknown) => currencies.find((each) => each.id === Number(id));

/** What a euro costs in this currency; 1 where the company keeps no rate, so that the user types his own. */
export const rateOf = (code: string) => RATES[code] ?? 1;

export const round = (amount: number, decimals = 2) => Number(amount.toFixed(decimals));

export const inEurosAt = (amount: number, code: string) => round(amount / rateOf(code));
