import { currencyExponent } from '@/shared';

/** What a US dollar comes to in the platform's books. Prices are in dollars, and stay so where there is no rate yet. */
const UNITS_PER_USD: Record<string, number> = {
  USD: 1,
  AUD: 1.52,
  CAD: 1.37,
  CHF: 0.88,
  DKK: 6.9,
  EUR: 0.92,
  GBP: 0.79,
  INR: 84,
  JPY: 150,
  KWD: 0.307,
  NOK: 10.8,
  NZD: 1.66,
  PLN: 3.95,
  SEK: 10.5,
  SGD: 1.34,
};

/** The currency that an organisation is billed in. */
export const billedCurrency = (currency = 'USD') => (currency in UNITS_PER_USD ? currency : 'USD');

/** An amount in the digits that its currency has: a dinar has three of them, a yen none. */
export function roundIn(currency: string, amount: number): number {
  const units = 10 ** currencyExponent(currency);
  return Math.round(amount * units) / units;
}

export const convertUsd = (usd: number, currency: string) => roundIn(currency, usd * (UNITS_PER_USD[currency] ?? 1));
