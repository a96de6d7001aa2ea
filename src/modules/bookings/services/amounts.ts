/** Cents as they are typed: 1250 is 12.5. */
export const typedAmount = (cents: number) => `${cents / 100}`;

/** What a typed amount comes to in cents. Many keypads have only a comma. None is 0, and what is no amount is not a number. */
export function centsOf(typed: string) {
  const text = typed.trim().replace(',', '.');
  return /^\d*(\.\d{0,2})?$/.test(text) ? Math.round(Number(text === '.' ? 0 : text) * 100) : Number.NaN;
}
