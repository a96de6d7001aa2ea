import { apiClient } from '@/api/client';
import { currencyExponent } from '@/shared/basics/currencies';
import { useLoaded } from '@/ui/loading/useLoaded';

/** Tells how many decimals a currency has: as the server says or has last said, else by the international standard. */
export function useExponents() {
  const { data } = useLoaded(['shop', 'currencies'], () => apiClient.adminListCurrencies());
  return (currency: string) => {
    const exponent = data?.find(({ code }) => code === currency)?.exponent;
    return [0, 1, 2, 3, 4].find((known) => known === exponent) ?? currencyExponent(currency);
  };
}
