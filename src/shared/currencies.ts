/** How many digits stand after the point in currencies that have other than two. */
const UNUSUAL_EXPONENTS: Record<number, string> = {
  0: 'BIF CLP DJF GNF ISK JPY KMF KRW PYG RWF UGX VND VUV XAF XOF XPF',
  3: 'BHD IQD JOD KWD LYD OMR TND',
  4: 'CLF',
};

const EXPONENTS = new Map(
  Object.entries(UNUSUAL_EXPONENTS).flatMap(([exponent, codes]) =>
    codes.split(' ').map((code) => [code, Number(exponent)] as const),
  ),
);

/** The digits after the point that a currency has in all the world. */
export const currencyExponent = (code: string) => EXPONENTS.get(code) ?? 2;
