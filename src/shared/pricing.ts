import type { ModuleCategory } from './modules';

/** What a category costs, in US dollars a month. */
export type CategoryPrice = {
  category: ModuleCategory;
  key: string;
  basePriceMonthly: number;
  includedUsers: number;
  additionalUserPriceMonthly: number;
  /** How many websites the base price includes. Only websites are counted in them. */
  includedWebsites?: number;
  additionalWebsitePriceMonthly?: number;
  description: string;
};

const PER_SEAT = { basePriceMonthly: 1, includedUsers: 1, additionalUserPriceMonthly: 0.25 };

const categories: readonly CategoryPrice[] = [
  {
    category: 'Core Applications',
    key: 'core',
    basePriceMonthly: 5,
    includedUsers: 3,
    additionalUserPriceMonthly: 1,
    description:
      'Mail, Chat, Meet, Contacts, Drive, Calendar, and Notes — always included. Notes adds no seat and no extra price.',
  },
  {
    category: 'Productivity',
    key: 'productivity',
    ...PER_SEAT,
    description: 'Docs, Sheets, and Slides — one suite. Photos stays in this suite when it ships.',
  },
  {
    category: 'Business Apps',
    key: 'business-apps',
    ...PER_SEAT,
    description: 'Wiki, Forms, and E-Sign — each module billed individually at this rate.',
  },
  {
    category: 'Website',
    key: 'website',
    basePriceMonthly: 1,
    includedUsers: 0,
    additionalUserPriceMonthly: 0,
    includedWebsites: 1,
    additionalWebsitePriceMonthly: 1,
    description: 'Site Builder — $1/mo includes 1 website; each additional website is +$1/mo (configurable).',
  },
  {
    category: 'Scheduling',
    key: 'scheduling',
    ...PER_SEAT,
    description: 'Bookings and advanced scheduling beyond core Calendar.',
  },
  {
    category: 'Work Management',
    key: 'work-management',
    ...PER_SEAT,
    description: 'Projects, goals, automation, boards, Gantt, and OKRs.',
  },
  { category: 'CRM & Sales', key: 'crm-sales', ...PER_SEAT, description: 'CRM, pipeline, and sales forecasting.' },
  { category: 'Support', key: 'support', ...PER_SEAT, description: 'Help desk, tickets, and customer support.' },
  {
    category: 'Marketing',
    key: 'marketing',
    ...PER_SEAT,
    description: 'Relay and Campaigns — each module is its own seat line. Sending is a separate usage allowance.',
  },
  { category: 'Commerce', key: 'commerce', ...PER_SEAT, description: 'Storefront, catalog, orders, and payments.' },
  { category: 'Finance', key: 'finance', ...PER_SEAT, description: 'Invoicing, expenses, and accounting.' },
  { category: 'Inventory', key: 'inventory', ...PER_SEAT, description: 'Stock, warehouses, and fulfillment.' },
  { category: 'People', key: 'people', ...PER_SEAT, description: 'HR, directory extras, and people ops.' },
  { category: 'Analytics', key: 'analytics', ...PER_SEAT, description: 'Dashboards, reports, and BI.' },
  { category: 'IT & Security', key: 'it-security', ...PER_SEAT, description: 'IT asset, MDM, and security tooling.' },
  { category: 'Operations', key: 'operations', ...PER_SEAT, description: 'Ops, facilities, and field workflows.' },
  { category: 'Legal', key: 'legal', ...PER_SEAT, description: 'Contracts, compliance, and legal holds.' },
  { category: 'Events', key: 'events', ...PER_SEAT, description: 'Events, registration, and community.' },
  { category: 'Developer', key: 'developer', ...PER_SEAT, description: 'API keys, webhooks, and developer tools.' },
];

export const CATEGORY_PRICING = { currency: 'USD', billingPeriod: 'month', categories } as const;

export const CATEGORY_PRICING_BY_NAME: ReadonlyMap<string, CategoryPrice> = new Map(
  categories.map((row) => [row.category, row]),
);

export const pricingForCategory = (category: string) => CATEGORY_PRICING_BY_NAME.get(category);

/** An amount in dollars, rounded to whole cents. */
export const roundMoney = (dollars: number) => Math.round(dollars * 100) / 100;

const whole = (count: number) => Math.max(0, Math.floor(count));

export type CategoryLineTotal = {
  basePrice: number;
  includedUsers: number;
  additionalUsers: number;
  additionalPrice: number;
  lineTotal: number;
};

export function categoryLineTotal(row: CategoryPrice, users: number): CategoryLineTotal {
  const { basePriceMonthly: basePrice, includedUsers } = row;
  const additionalUsers = Math.max(0, whole(users) - includedUsers);
  const additionalPrice = additionalUsers * row.additionalUserPriceMonthly;
  return {
    basePrice,
    includedUsers,
    additionalUsers,
    additionalPrice,
    lineTotal: roundMoney(basePrice + additionalPrice),
  };
}

/** The price of websites. As with seats, the base price stands whatever the count. */
export function websiteLineTotal(row: CategoryPrice, websites: number) {
  const { basePriceMonthly: basePrice, includedWebsites = 1, additionalWebsitePriceMonthly = basePrice } = row;
  const websiteCount = whole(websites);
  const additionalWebsites = Math.max(0, websiteCount - includedWebsites);
  const additionalPrice = additionalWebsites * additionalWebsitePriceMonthly;
  return {
    basePrice,
    includedWebsites,
    additionalWebsites,
    additionalPrice: roundMoney(additionalPrice),
    lineTotal: roundMoney(basePrice + additionalPrice),
    websiteCount,
  };
}
