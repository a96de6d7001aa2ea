import { COUNTRIES, type CurrencyInfo, currencyExponent, currencySymbol } from '@/shared';

const names = new Intl.DisplayNames('en', { type: 'currency' });

/** What an organisation can count in: the currencies of all countries. */
export const CURRENCIES: CurrencyInfo[] = [...new Set(COUNTRIES.map(({ currency }) => currency))]
  .sort()
  .map((code) => ({
    code,
    name: names.of(code) ?? code,
    exponent: currencyExponent(code),
    symbol: currencySymbol(code),
  }));
