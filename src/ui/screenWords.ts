import { ACTION_CHIP_LABEL, CONDITION_WORDS } from '@/shared/automation';
import { LOCATION_OPTIONS } from '@/shared/bookings';
import { capitalized, inCapitals } from '@/shared/capitals';
import { FIELD_LABEL } from '@/shared/forms';
import { FLOW_TRIGGER_LABELS } from '@/shared/marketing';
import { PRICE_MODES } from '@/shared/shopMoney';

type Words = {
  /** The labels of fields, by the names that requests have for them. */
  fields?: Record<string, string>;
  /** What people choose, by how it is stored. */
  choices?: Record<string, string>;
};

/** What the screens of an area say, where nobody would guess it from the names. */
const AREAS: Record<string, Words> = {
  admin: {
    fields: {
      billingStateCode: 'Indian state code',
      locale: 'Default language',
      memberUserIds: 'Members',
      region: 'Data region',
      stateRegion: 'State / region',
      timezone: 'Time zone',
    },
  },
  automation: {
    fields: { trigger: 'When' },
    choices: {
      item_status_changed: 'Status changed',
      overdue: 'Daily overdue pass',
      ...CONDITION_WORDS,
      ...ACTION_CHIP_LABEL,
    },
  },
  bookings: {
    fields: {
      body: 'Message',
      cancelPolicy: 'Cancellation',
      locationKind: 'Location',
      minNoticeMin: 'Minimum notice',
      overrides: 'Days off',
      title: 'Role',
      windowDays: 'Booking window',
    },
    choices: { off: 'Unavailable', ...Object.fromEntries(LOCATION_OPTIONS.map(({ id, label }) => [id, label])) },
  },
  calendar: { fields: { attendees: 'Guests', description: 'Notes', endAt: 'Ends', startAt: 'Starts' } },
  crm: { fields: { lostReason: 'Why it was lost', title: 'Name' } },
  forms: {
    fields: {
      anonymous: 'Anonymous mode',
      fieldId: 'When',
      help: 'Help text',
      honeypot: 'Hidden spam field',
      maxResponses: 'Response limit',
      showFieldId: 'Show',
      slug: 'Public slug',
    },
    choices: FIELD_LABEL,
  },
  mail: { fields: { enabled: 'Insert on compose', html: 'Signature text' } },
  marketing: {
    fields: {
      brandColor: 'Brand colour',
      brandLogoUrl: 'Logo URL',
      consentText: 'Consent sentence',
      frequencyCapHours: 'Hours between emails',
      fromLocal: 'From address',
      landingUrl: 'Site Builder page',
      quietEnd: 'Quiet until',
      quietStart: 'Quiet from',
      trigger: 'Starts when',
    },
    choices: FLOW_TRIGGER_LABELS,
  },
  notes: { fields: { body: 'Markdown' } },
  portal: { fields: { accessMode: 'Access', body: 'Markdown', domain: 'Custom hostname' } },
  relay: { fields: { fromLocal: 'Sender' } },
  shop: {
    fields: { defaultTaxRateBps: 'Default rate', gstin: 'GSTIN', priceMode: 'Prices', sku: 'SKU' },
    choices: PRICE_MODES,
  },
  support: { fields: { published: 'On the public site' }, choices: { on_hold: inCapitals('on_hold') } },
};

/** The same in all areas. */
const FIELDS: Record<string, string> = { html: 'Message', ranges: 'Hours' };

/** "supportEmail" as people would say it. */
export function fieldInWords(name: string, area = '') {
  const words = name
    .replace(/(Cents|Minor|Bps|Min|Keys?|Ids?)$/, '')
    .replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);
  return AREAS[area]?.fields?.[name] ?? FIELDS[name] ?? capitalized(words);
}

/** Fields that hold one of a few words, which the screens write as words. */
const HOLDS_CHOICE = new RegExp(
  `^(${[
    'access|assignment|audience|channel|color|field|folder|frequency|joinPolicy|kind|level|method|mode|onEvent|op|outcome',
    'plan|provider|role|schedule|scopes|severity|toCategory|type|value|visibility|whoCanCreate',
  ].join('|')})$|(Kind|Mode|[pP]riority|[sS]tatus)$`,
);

/** What somebody has chosen: "no_show" is No show. Undefined where the field holds what people write themselves. */
export const choiceInWords = (name: string, value: string, area = '') =>
  HOLDS_CHOICE.test(name) ? (AREAS[area]?.choices?.[value] ?? capitalized(value.replaceAll('_', ' '))) : undefined;
