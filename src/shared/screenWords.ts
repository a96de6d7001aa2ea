import { adminWords } from './admin.words';
import type { AreaWords } from './areaWords';
import { automationWords } from './automation.words';
import { capitalized } from './basics/capitals';
import { bookingsWords } from './bookings.words';
import { calendarWords } from './calendar.words';
import { crmWords } from './crm.words';
import { formsWords } from './forms.words';
import { mailWords } from './mail.words';
import { marketingWords } from './marketing.words';
import { meetWords } from './meet.words';
import { notesWords } from './notes.words';
import { nameInWords } from './placeInWords';
import { portalWords } from './portal.words';
import { projectsWords } from './projects.words';
import { relayWords } from './relay.words';
import { shopWords } from './shop.words';
import { supportWords } from './support.words';

/** The words of each area, by the first part of its paths. */
const AREAS: Record<string, AreaWords> = {
  admin: adminWords,
  automation: automationWords,
  bookings: bookingsWords,
  calendar: calendarWords,
  chat: { fields: { body: 'Message' } },
  crm: crmWords,
  docs: { fields: { body: 'Comment' } },
  forms: formsWords,
  mail: mailWords,
  marketing: marketingWords,
  meet: meetWords,
  notes: notesWords,
  portal: portalWords,
  projects: projectsWords,
  relay: relayWords,
  shop: shopWords,
  support: supportWords,
};

/** Labels that are the same in all areas. */
const FIELDS: Record<string, string> = { html: 'Message', q: 'Search', ranges: 'Hours', userIds: 'People' };

/** The words for what a request to this path is about: those of its area, and of the forms that the path names. */
function wordsAt(path: string) {
  const [area = '', ...forms] = path.split('/').filter(Boolean);
  return { ...AREAS[area], forms };
}

/** "supportEmail" as people would say it. */
export function fieldInWords(name: string, path = '') {
  const { fields, forms } = wordsAt(path);
  const form = forms.findLast((part) => fields?.[`${part} ${name}`]);
  return fields?.[`${form} ${name}`] ?? fields?.[name] ?? FIELDS[name] ?? capitalized(nameInWords(name));
}

/** Fields that hold a choice in every area that has them. */
const HOLDS_CHOICE =
  /^(access|channel|color|field|frequency|kind|level|method|mode|op|plan|role|type|value|visibility)$|(Kind|Mode|[pP]riority|[sS]tatus)$/;

/** What somebody has chosen: "no_show" is No show. Undefined where the field holds what people write themselves. */
export function choiceInWords(name: string, value: string, path = '') {
  const { choices, choiceFields } = wordsAt(path);
  if (!HOLDS_CHOICE.test(name) && !choiceFields?.includes(name)) return;
  return choices?.[`${name} ${value}`] ?? choices?.[value] ?? capitalized(value.replaceAll('_', ' '));
}
