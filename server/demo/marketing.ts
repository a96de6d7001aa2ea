/*
 * Fills an organisation's marketing with a past: a month of daily counts, audiences with their
 * people, campaigns in different states, and people who left or complained. The steps build on
 * each other, since campaigns need audience ids and the later changes need people on the lists.
 * Past events run inside at, which sets the clock back for the call; whatever stands outside it
 * happens now. fillPausedMarketing is separate and gives an organisation a record of complaints.
 */
import { type SaveCampaign, type SessionUser, saveCampaignSchema } from '@/shared';

import { at, now } from '../core/clock';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { changeAudience, createAudience, deleteAudience, listPeople } from '../marketing/audiences';
import { addNote, approveCampaign, saveCampaign } from '../marketing/campaigns';
import { countOutcome, type Outcome } from '../marketing/outcomes';
import { deliverDue } from '../marketing/queue';
import { sendCampaign } from '../marketing/sending';
import { changeSettings } from '../marketing/settings';
import { addSubscriber, complain, unsubscribe, updateSubscriber } from '../marketing/subscribers';
import { countEmails, selectTier } from '../sending/allowance';
import { changePool } from '../sending/pool';
import { daysAgo } from './ago';
import { fillFlows } from './flows';
import { personAt } from './people';

/** Who reads about lamps: the names are put together, so that a list has the length of a real one. */
const FIRST = 'Ada Bruno Clara Dev Edith Farid Greta Hugo Iris Jonas Karin Leo Mara Nils Olga'.split(' ');
const LAST = 'Ashby Brook Castell Dunne Ekberg Fairley Grove Holm'.split(' ');
const READERS = LAST.flatMap((last) =>
  FIRST.map((firstName) => ({
    firstName,
    email: `${firstName}.${last}@post.test`.toLowerCase(),
    tags: [] as string[],
  })),
);

/**
 * The order matters, because the lists below take the first four or the first five. One person has
 * no first name, so a greeting with {{first_name}} has nothing to fill in there.
 */
const VISITORS = [
  { firstName: 'Helen', email: 'helen.marsh@lumenhotels.test', tags: ['hotel', 'vip'] },
  { firstName: 'Mina', email: 'mina@nordlys.test', tags: ['shop'] },
  { firstName: 'Samuel', email: 'samuel@adeyemistone.test', tags: ['architect', 'vip'] },
  { firstName: 'Franziska', email: 'f.berger@post.test', tags: [] },
  { firstName: '', email: 'orders@marlowandpike.test', tags: ['shop'] },
  { firstName: 'Priya', email: 'priya.raman@post.test', tags: ['studio'] },
  { firstName: 'Walter', email: 'walter@old-address.invalid', tags: [] },
  { firstName: 'Dot', email: 'dot@quietinbox.test', tags: [] },
];

/**
 * Paragraphs go into the HTML as they are, which lets one of them contain a link. The placeholder
 * stays in the text and is not filled in here.
 */
const letter = (...paragraphs: string[]) =>
  ['Hi {{first_name}},', ...paragraphs, 'Nora and everybody at Wickford'].map((text) => `<p>${text}</p>`).join('\n');

/** A month of newsletters, by weekday: two go out each week. */
const WEEK: Partial<Record<number, Partial<Record<Outcome, number>>>> = {
  2: { delivered: 412, open: 203, click: 58, bounce: 2 },
  3: { open: 41, click: 9 },
  5: { delivered: 396, open: 188, click: 44, holdout: 20 },
  6: { open: 37, click: 12 },
};

/** What Wickford writes to people who like its lamps. */
export function fillMarketing(org: Org, owner: SessionUser) {
  const theo = personAt(org, 'Theo');
  changeSettings(org, {
    legal_name: 'Wickford Lamps Ltd',
    from_name: 'Wickford',
    postal_address: '14 Harbour Street, Bristol',
    brand_color: '#1E4D4A',
    frequency_cap_hours: 0, // Without a cap, whoever tries things out gets every mail at once.
  });
  // Sixty days back, so the tier is in place before the first counted day, 29 days ago.
  at(daysAgo(60), () => selectTier(org, 'campaigns', 'growth'));
  // Runs from the oldest day to yesterday and leaves today without counts.
  for (let days = 29; days > 0; days--) at(daysAgo(days), () => fillDay(org));

  // The ids come back in the order of the names. The cast is needed because map gives string[],
  // which has no fixed length.
  const [readers, visitors, trade, fair] = ['Newsletter', 'Saturday showroom', 'Trade buyers', 'Fair in Oslo'].map(
    (name) => createAudience(org, name).id,
  ) as [string, string, string, string];
  const add = (audienceId: string, people: typeof VISITORS, consentText: string) => {
    for (const person of people) addSubscriber(org, { ...person, audienceId, consentText, source: 'Showroom' }, owner);
  };
  // Forty days ago, before any campaign below was written. The newsletter gets 120 readers and
  // four visitors, 124 people in all.
  at(daysAgo(40), () => {
    add(readers, [...READERS, ...VISITORS.slice(0, 4)], 'Send me your newsletter.');
    add(visitors, VISITORS, 'Tell me when the showroom is open.');
    add(trade, VISITORS.slice(0, 5), 'Send me new lamps and prices for shops and hotels.');
  });
  // Of the five people on the trade list, three carry one of these two tags.
  changeAudience(org, trade, { segmentJson: '{"tags":["hotel","shop"]}' });

  // Saves the campaign as of that many days ago and returns its id, which the later calls need.
  const write = (user: SessionUser, days: number, campaign: SaveCampaign) =>
    at(daysAgo(days), () => saveCampaign(org, user, accept(saveCampaignSchema, campaign)).id);
  write(owner, 34, {
    name: 'See you in Oslo',
    subject: 'Come and see us in Oslo',
    html: letter('We are at the fair from Thursday to Sunday, in hall 4. Bring a picture of your room.'),
    audienceId: fair,
  });
  // Must follow the campaign above, which was written for this audience. What remains is a
  // campaign whose audience has been deleted.
  deleteAudience(org, fair, {});
  const sent = write(theo, 12, {
    name: 'Studio 2 opens its doors',
    subject: 'On Saturday, Studio 2 is open',
    html: letter(
      'This Saturday you can see how we photograph a lamp: warm wall, soft shadow, no reflections in the brass.',
      'Doors open at ten. <a href="https://wickford.test/studio-2">How to find us</a>',
    ),
    audienceId: visitors,
  });
  // Written twelve days ago and sent a day later. deliverDue runs under the same shifted clock, so
  // the delivery is dated in the past as well.
  at(daysAgo(11), () => {
    sendCampaign(org, sent);
    deliverDue(org);
  });
  // Has no audience and is not sent, so it stays unfinished.
  write(owner, 8, {
    name: 'Lamps for long evenings',
    subject: 'Three lamps for long evenings',
    html: letter('The Meadow lamp now comes in a smaller size.'),
  });
  const harbour = write(owner, 5, {
    name: 'The Harbour pendant is back',
    subject: 'Harbour pendants are in stock again',
    html: letter('The opal glass has arrived from Piotr, so we can deliver within two weeks.'),
    audienceId: trade,
  });
  // A negative number of days lies ahead: this one is due in three days.
  sendCampaign(org, harbour, { scheduledAt: daysAgo(-3).toISOString() });
  // One person writes the campaign and another approves it. The inner call runs first and supplies
  // the id.
  approveCampaign(
    org,
    owner,
    write(theo, 3, {
      name: 'The glassblower visits',
      subject: '{{first_name}}, watch Piotr blow a shade',
      html: letter('Piotr Zielinski comes from Warsaw and blows an opal shade in front of you.'),
      audienceId: visitors,
    }),
    {},
  );
  const spring = write(owner, 1, {
    name: 'Spring catalogue',
    subject: 'Hello {{first_name}}, here is spring',
    html: letter('Eleven new lamps, two of them for the garden.', 'The catalogue is 40 pages long. Take your time.'),
    audienceId: readers,
  });
  addNote(org, theo, spring, 'The picture on page 12 changes on Thursday. Can it wait until then?');
  addNote(org, owner, spring, 'Yes. I will ask you to approve it on Friday.');

  // Looks people up by first name on the showroom list, so it works only after that list is
  // filled. Nobody found gives an empty id.
  const personOf = (name: string) =>
    listPeople(org, visitors).find(({ fields }) => fields?.firstName === name)?.id ?? '';
  // Fills the field that the birthday flow uses as its trigger.
  updateSubscriber(org, personOf('Helen'), { fields: { birthday: '04-12' } });
  // Comes after the sending above, so this person was still subscribed when that campaign went
  // out.
  unsubscribe(org, personOf('Franziska'));
  at(daysAgo(4), () => complain(org, personOf('Dot')));

  // Switched on after the lists are filled, so of the people added here just the next one joins
  // under this setting.
  changeSettings(org, { double_opt_in: true });
  add(visitors, [{ firstName: 'Owen', email: 'dispatch@harbourcouriers.test', tags: [] }], 'Tell me about open days.');
  fillFlows(org, readers, visitors);
}

function fillDay(org: Org) {
  // Uses the shifted clock, so each call sees its own day. The keys of WEEK are UTC weekdays with
  // Sunday as 0, which makes 2 a Tuesday. Days without an entry count nothing.
  const outcomes = Object.entries(WEEK[now().getUTCDay()] ?? {}) as [Outcome, number][];
  for (const [outcome, count] of outcomes) {
    countOutcome(org, outcome, count);
    // Only deliveries use up the allowance: a Tuesday adds 412 emails, while its opens and clicks
    // add none.
    if (outcome === 'delivered') countEmails(org, 'campaigns', count);
  }
}

/** An organisation whose sending has been paused by complaints. */
export function fillPausedMarketing(org: Org) {
  changePool(org, { status: 'warming', warmupDay: 3 });
  at(daysAgo(2), () => countOutcome(org, 'delivered', 1600));
  // Seven complaints against the 1600 deliveries of the day before are about 0.44 %.
  at(daysAgo(1), () => countOutcome(org, 'complaint', 7));
}
