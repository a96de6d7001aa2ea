// The store's money: whole minor units of one currency, exact at any size. Client and server both count with these.

export const DEFAULT_TAKE_RATE_BPS = 100;

/** Whether prices hold the tax ("inclusive"), or it is added on top ("exclusive"). */
export type PriceMode = 'exclusive' | 'inclusive';

export const PRICE_MODES: Record<PriceMode, string> = { exclusive: 'Tax added on top', inclusive: 'Tax included' };

export type LineAmountsInput = { qty: number; unitMinor: bigint; rateBps: number; priceMode: PriceMode };
export type LineAmounts = { merchandiseMinor: bigint; taxMinor: bigint; grossMinor: bigint };

export type CartLineInput = { available: boolean; unitMinor: bigint; onHand: bigint; qty: number; rateBps: number };
export type CartQuoteInput = { lines: CartLineInput[]; priceMode: PriceMode; shippingFlatMinor: bigint };
export type CartQuote = {
  lines: (LineAmounts & { status: 'ok' | 'out_of_stock' | 'unavailable' })[];
  merchandiseSubtotalMinor: bigint;
  taxTotalMinor: bigint;
  shippingMinor: bigint;
  buyerTotalMinor: bigint;
  checkoutAllowed: boolean;
};

export type FeeReversalInput = {
  originalMerchandiseMinor: bigint;
  originalFeeMinor: bigint;
  alreadyRefundedMerchandiseMinor: bigint;
  alreadyReversedFeeMinor: bigint;
  thisMerchandiseMinor: bigint;
  rateBps: number;
};

const NEGATIVE = 'shop money is non-negative';
const BAD_EXPONENT = 'currency exponent out of range';
const BAD_UNITS = 'refund qty out of range';
const BAD_RATE = 'units_per_usd is invalid';

const ALL_BPS = 10_000n;
const RATE_DIGITS = 10;

function demand(holds: unknown, message: string): asserts holds {
  if (!holds) throw new Error(message);
}

const isCount = (value: number) => Number.isInteger(value) && value >= 0;
const isExponent = (value: number) => isCount(value) && value <= 4;

/** Divides money. An exact half is rounded up. */
export function roundHalfUpDiv(amount: bigint, divisor: bigint) {
  demand(amount >= 0n && divisor > 0n, NEGATIVE);
  return (amount + divisor / 2n) / divisor;
}

export function platformFeeMinor(amount: bigint, takeRateBps: number) {
  demand(amount >= 0n, NEGATIVE);
  demand(isCount(takeRateBps) && takeRateBps <= 10_000, 'take rate out of range');
  return roundHalfUpDiv(amount * BigInt(takeRateBps), ALL_BPS);
}

/** The amounts of a line. Tax is counted once on the whole line, never for each unit. */
export function lineAmounts({ qty, unitMinor, rateBps, priceMode }: LineAmountsInput): LineAmounts {
  demand(isCount(qty) && unitMinor >= 0n && isCount(rateBps), NEGATIVE);
  const price = unitMinor * BigInt(qty);
  const rate = BigInt(rateBps);
  if (priceMode === 'exclusive') {
    const taxMinor = roundHalfUpDiv(price * rate, ALL_BPS);
    return { merchandiseMinor: price, taxMinor, grossMinor: price + taxMinor };
  }
  const taxMinor = roundHalfUpDiv(price * rate, ALL_BPS + rate);
  return { merchandiseMinor: price - taxMinor, taxMinor, grossMinor: price };
}

const isOnSale = ({ available, unitMinor, onHand }: CartLineInput) => available && unitMinor >= 0n && onHand >= 0n;

function quoteLine(line: CartLineInput, priceMode: PriceMode): CartQuote['lines'][number] {
  if (!isOnSale(line)) return { merchandiseMinor: 0n, taxMinor: 0n, grossMinor: 0n, status: 'unavailable' };
  return { ...lineAmounts({ ...line, priceMode }), status: line.qty > line.onHand ? 'out_of_stock' : 'ok' };
}

export function quoteCart({ lines, priceMode, shippingFlatMinor }: CartQuoteInput): CartQuote {
  demand(shippingFlatMinor >= 0n, NEGATIVE);
  const quoted = lines.map((line) => quoteLine(line, priceMode));
  const sum = (amount: keyof LineAmounts) => quoted.reduce((total, line) => total + line[amount], 0n);
  const holdsGoods = lines.some((line) => isOnSale(line) && line.qty > 0);
  const shippingMinor = holdsGoods ? shippingFlatMinor : 0n;
  return {
    lines: quoted,
    merchandiseSubtotalMinor: sum('merchandiseMinor'),
    taxTotalMinor: sum('taxMinor'),
    shippingMinor,
    buyerTotalMinor: sum('grossMinor') + shippingMinor,
    checkoutAllowed: holdsGoods && quoted.every(({ status }) => status === 'ok'),
  };
}

/** The part of the platform's fee that goes back with a refund. The refund that completes an order gives back all that is left. */
export function feeReversalMinor(refund: FeeReversalInput) {
  const refunded = refund.alreadyRefundedMerchandiseMinor + refund.thisMerchandiseMinor;
  demand(refunded <= refund.originalMerchandiseMinor, 'refund exceeds merchandise');
  const remaining = refund.originalFeeMinor - refund.alreadyReversedFeeMinor;
  if (refunded === refund.originalMerchandiseMinor) return remaining;
  const fee = platformFeeMinor(refund.thisMerchandiseMinor, refund.rateBps);
  if (fee > remaining) return remaining;
  return fee;
}

/** The share of a line's total that its first units carry. */
export function allocatedThrough(total: bigint, units: number, through: number) {
  demand(total >= 0n, NEGATIVE);
  demand(isCount(units) && isCount(through), BAD_UNITS);
  if (through === 0) return 0n;
  return through >= units ? total : roundHalfUpDiv(total * BigInt(through), BigInt(units));
}

/** The share of the next units. The shares of all units add up to the total. */
export function allocatedChunk(total: bigint, units: number, already: number, next: number) {
  const end = already + next;
  demand(next > 0 && already >= 0 && end <= units, BAD_UNITS);
  return allocatedThrough(total, units, end) - allocatedThrough(total, units, already);
}

export function minorToDecimal(amount: bigint, exponent: number) {
  demand(isExponent(exponent), BAD_EXPONENT);
  demand(amount >= 0n, NEGATIVE);
  const digits = String(amount).padStart(exponent + 1, '0');
  return exponent ? `${digits.slice(0, -exponent)}.${digits.slice(-exponent)}` : digits;
}

/** A decimal text as a whole number of its smallest places. Nothing is rounded. */
function shifted(text: string, places: number, malformed: string, tooFine: string) {
  const [, whole, fraction = ''] = /^(\d+)(?:\.(\d+))?$/.exec(text.trim()) ?? [];
  demand(whole, malformed);
  demand(fraction.length <= places, tooFine);
  return BigInt(whole + fraction.padEnd(places, '0'));
}

export function decimalToMinor(text: string, exponent: number) {
  demand(isExponent(exponent), BAD_EXPONENT);
  return shifted(text, exponent, NEGATIVE, exponent ? NEGATIVE : BAD_EXPONENT);
}

export const parseUsdCents = (text: string) => decimalToMinor(text, 2);

/** An exchange rate, times 10^10. */
export const unitsPerUsdToScaled = (text: string) =>
  shifted(text, RATE_DIGITS, BAD_RATE, 'units_per_usd has more than 10 fraction digits');

export function usdCatalogToMinor(usd: string, scaledRate: bigint, exponent: number) {
  demand(isExponent(exponent), BAD_EXPONENT);
  demand(scaledRate > 0n, BAD_RATE);
  const amount = parseUsdCents(usd) * scaledRate * BigInt(10 ** exponent);
  return roundHalfUpDiv(amount, BigInt(100 * 10 ** RATE_DIGITS));
}
