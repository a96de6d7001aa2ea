/*
 * Gives the shop's fields and choices their wording, with price modes labelled as in shopMoney.
 */
import type { AreaWords } from './areaWords';
import { PRICE_MODES } from './shopMoney';

export const shopWords: AreaWords = {
  fields: { defaultTaxRateBps: 'Default rate', gstin: 'GSTIN', priceMode: 'Prices', sku: 'SKU' },
  choices: PRICE_MODES,
  choiceFields: ['provider'],
};
