// India's Goods and Services Tax on the platform's own invoices. Amounts are whole minor units.

/** The code of Tamil Nadu, where the platform is. */
export const SUPPLIER_STATE_CODE = '33';
export const GST_RATE_BPS = 1800;
/** The services accounting code of what the platform sells. */
export const DEFAULT_SAC = '998314';

export const IN_GST_STATES = [
  { code: '37', name: 'Andhra Pradesh' },
  { code: '12', name: 'Arunachal Pradesh' },
  { code: '18', name: 'Assam' },
  { code: '10', name: 'Bihar' },
  { code: '22', name: 'Chhattisgarh' },
  { code: '30', name: 'Goa' },
  { code: '24', name: 'Gujarat' },
  { code: '06', name: 'Haryana' },
  { code: '02', name: 'Himachal Pradesh' },
  { code: '20', name: 'Jharkhand' },
  { code: '29', name: 'Karnataka' },
  { code: '32', name: 'Kerala' },
  { code: '23', name: 'Madhya Pradesh' },
  { code: '27', name: 'Maharashtra' },
  { code: '14', name: 'Manipur' },
  { code: '17', name: 'Meghalaya' },
  { code: '15', name: 'Mizoram' },
  { code: '13', name: 'Nagaland' },
  { code: '21', name: 'Odisha' },
  { code: '03', name: 'Punjab' },
  { code: '08', name: 'Rajasthan' },
  { code: '11', name: 'Sikkim' },
  { code: '33', name: 'Tamil Nadu' },
  { code: '36', name: 'Telangana' },
  { code: '16', name: 'Tripura' },
  { code: '09', name: 'Uttar Pradesh' },
  { code: '05', name: 'Uttarakhand' },
  { code: '19', name: 'West Bengal' },
  { code: '07', name: 'Delhi' },
  { code: '04', name: 'Chandigarh' },
  { code: '34', name: 'Puducherry' },
  { code: '01', name: 'Jammu and Kashmir' },
  { code: '38', name: 'Ladakh' },
] as const;

export type GstInput = {
  taxableMinor: number;
  supplierGstin?: string | null;
  supplierStateCode: string;
  buyerCountry?: string | null;
  buyerStateCode?: string | null;
  /** A Letter of Undertaking allows exports without tax. */
  lutFiled: boolean;
};

export type GstBreakdown = {
  treatment: 'not_registered' | 'place_required' | 'export_zero' | 'igst' | 'cgst_sgst';
  rateBps: number;
  taxableMinor: number;
  cgstMinor: number;
  sgstMinor: number;
  igstMinor: number;
  totalTaxMinor: number;
  totalMinor: number;
  note: string;
};

const whole = (amount: number) => Math.max(0, Math.trunc(amount));

export const taxMinor = (amount: number, rateBps: number) => Math.round((whole(amount) * rateBps) / 10_000);

/** The code of a state with two digits: people write 7 for 07. */
export const stateCode = (text: string) => text.trim().padStart(2, '0');

export function computeGst(input: GstInput): GstBreakdown {
  const taxableMinor = whole(input.taxableMinor);
  const parts = { cgstMinor: 0, sgstMinor: 0, igstMinor: 0 };
  const untaxed = { rateBps: 0, taxableMinor, ...parts, totalTaxMinor: 0, totalMinor: taxableMinor };

  if (!input.supplierGstin?.trim())
    return {
      ...untaxed,
      treatment: 'not_registered',
      note: 'GST is not charged yet. Quorvane will apply 18% once its GSTIN is saved.',
    };

  const country = input.buyerCountry?.trim().toUpperCase();
  if (!country)
    return {
      ...untaxed,
      treatment: 'place_required',
      note: 'Set the billing country before this invoice can be taxed. Indian customers also set their state.',
    };
  if (country !== 'IN')
    return {
      ...untaxed,
      treatment: 'export_zero',
      note: input.lutFiled
        ? 'Export of services. Zero-rated under the Letter of Undertaking. GST is 0%.'
        : 'Export of services. Shown at 0%. A Letter of Undertaking is not marked filed yet, so finance must confirm this invoice before filing.',
    };
  if (!input.buyerStateCode?.trim())
    return {
      ...untaxed,
      treatment: 'place_required',
      note: 'Set the Indian billing state so the invoice can split CGST and SGST or charge IGST.',
    };

  const tax = taxMinor(taxableMinor, GST_RATE_BPS);
  const taxed = { ...untaxed, rateBps: GST_RATE_BPS, totalTaxMinor: tax, totalMinor: taxableMinor + tax };
  if (stateCode(input.buyerStateCode) !== stateCode(input.supplierStateCode))
    return { ...taxed, treatment: 'igst', igstMinor: tax, note: 'Inter-state supply. 18% IGST.' };

  const cgstMinor = Math.floor(tax / 2);
  return {
    ...taxed,
    treatment: 'cgst_sgst',
    cgstMinor,
    sgstMinor: tax - cgstMinor,
    note: 'Tamil Nadu supply. 9% CGST and 9% SGST.',
  };
}
