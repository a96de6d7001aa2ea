export const PLANS = [
  {
    key: 'trial',
    name: 'Trial',
    pricePerSeat: 0,
    description: '14-day evaluation of the full platform.',
    features: ['Core Applications', 'Category add-ons', 'Community support'],
  },
  {
    key: 'starter',
    name: 'Starter',
    pricePerSeat: 8,
    description: 'Legacy plan label.',
    features: ['Core + selected categories'],
  },
  {
    key: 'business',
    name: 'Business',
    pricePerSeat: 16,
    description: 'Legacy plan label.',
    features: ['Core + selected categories'],
  },
  {
    key: 'enterprise',
    name: 'Enterprise',
    pricePerSeat: 28,
    description: 'Legacy plan label.',
    features: ['Custom contracts & SLA'],
  },
] as const;
export type Plan = (typeof PLANS)[number]['key'];

/** What the organisation's seats cost a month, in whole units of the currency. */
export type BillingEstimate = {
  currency: string;
  totalMonthly: number | string;
  lines: {
    category: string;
    core: boolean;
    enabled: boolean;
    includedUsers?: number;
    description: string;
    lineTotalMonthly: number | string;
  }[];
  orgUsers: number;
  enabledCategories: number;
};

export type BillingAccount = {
  alternateEmail: string | null;
  billingCountry: string | null;
  billingStateCode: string | null;
  currency: string | null;
  /** What is left of the credit for signing up, in whole units of its currency. */
  creditMajor: number | string;
  creditCurrency: string;
  nextBillAt: string | null;
  graceDays: number;
  /** Who set the days of grace. */
  graceSource: string;
  graceUntil: string | null;
  taxTreatment: string;
  taxNote: string;
  razorpayReady: boolean;
};

export type BillingOverview = {
  status: string;
  plan: string;
  seatsUsed: number;
  currentPeriodEnd: string | null;
  billingEmail: string | null;
  estimate?: BillingEstimate | null;
  account?: BillingAccount | null;
};

export type Invoice = {
  id: string;
  number: string;
  issuedAt: string;
  /** The amount in hundredths, whatever the currency. */
  amountCents: number;
  currency: string;
  status: string;
};
