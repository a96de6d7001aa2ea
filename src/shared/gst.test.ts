/*
 * Checks the tax on an invoice case by case: each row changes a few fields of one base invoice and
 * names only the results that matter to it. Amounts are whole minor units, and the rate is in
 * hundredths of a per cent.
 */
import { expect, test } from 'vitest';

import { computeGst, type GstBreakdown, type GstInput } from './gst';

/**
 * The lower-case country and the blanks around the state are deliberate: the first case must still
 * count as the same state.
 */
const invoice = {
  taxableMinor: 100_000,
  supplierGstin: '33AAAAA0000A1Z5',
  supplierStateCode: '33',
  buyerCountry: 'in',
  buyerStateCode: ' 33 ',
  lutFiled: false,
};

// With 25.9 the fraction is dropped first. The tax on 25 comes to 5, split as 2 and 3, so the
// parts still add up to the total of 30.
test.each<[string, Partial<GstInput>, Partial<GstBreakdown>]>([
  ['in the same state', {}, { treatment: 'cgst_sgst', cgstMinor: 9000, sgstMinor: 9000, totalMinor: 118_000 }],
  ['in another state', { buyerStateCode: '29' }, { treatment: 'igst', igstMinor: 18_000, totalMinor: 118_000 }],
  ['in a state written short', { buyerStateCode: '7', supplierStateCode: '07' }, { treatment: 'cgst_sgst' }],
  ['with an odd tax', { taxableMinor: 25.9 }, { taxableMinor: 25, cgstMinor: 2, sgstMinor: 3, totalMinor: 30 }],
  ['below nothing', { taxableMinor: -5 }, { taxableMinor: 0, rateBps: 1800, totalMinor: 0 }],
  ['abroad', { buyerCountry: 'GB' }, { treatment: 'export_zero', rateBps: 0, totalMinor: 100_000 }],
  ['without a state', { buyerStateCode: ' ' }, { treatment: 'place_required', totalTaxMinor: 0 }],
  ['without a country', { buyerCountry: null }, { treatment: 'place_required' }],
  ['by an unregistered supplier', { supplierGstin: ' ' }, { treatment: 'not_registered', totalTaxMinor: 0 }],
])('an invoice %s', (_, own, breakdown) => expect(computeGst({ ...invoice, ...own })).toMatchObject(breakdown));
