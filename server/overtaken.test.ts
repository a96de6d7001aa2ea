import { randomUUID } from 'node:crypto';

import { afterAll, beforeAll, expect, test, vi } from 'vitest';

import type { QvApiClient } from '@/api/client';
import { goingOnFrom, havingSeen } from '@/api/goesOnFrom';
import { draftOf } from '@/modules/campaigns/editor/draft';
import { DAY } from '@/shared/basics/durations';
import type { BookingAppointment } from '@/shared/bookings';
import type { Campaign } from '@/shared/marketing';
import type { NoteSummary } from '@/shared/notes';
import { isOpen, type PortalDocPage, type PortalSite } from '@/shared/portal';
import { whatChanged } from '@/ui/forms/whatChanged';

import { refusal, signIn } from './testing/client';
import { startServer, type TestServer } from './testing/server';

vi.mock('@/ui/lists/useMembers', () => ({ loadMembers: vi.fn() }));

let server: TestServer;
let [nora, phone, jun] = [] as unknown as [QvApiClient, QvApiClient, QvApiClient];
beforeAll(async () => {
  server = await startServer();
  nora = await signIn(server);
  nora.setInWords(whatChanged);
  phone = await signIn(server);
  jun = await signIn(server, 'jun@wickford.test');
});
afterAll(() => server.stop());

/** What Nora has on her screen, what somebody does elsewhere meanwhile, and what Nora then taps. */
type Step<Shown> = {
  shown: () => Promise<Shown>;
  meanwhile: (shown: Shown) => Promise<unknown>;
  tap: (shown: Shown) => Promise<unknown>;
};
const step = <Shown>(shown: Step<Shown>['shown'], meanwhile: Step<Shown>['meanwhile'], tap: Step<Shown>['tap']) =>
  ({ shown, meanwhile, tap }) as Step<unknown>;

const newRule = () =>
  nora.createAutomationRule({
    name: 'Tell them',
    enabled: false,
    trigger: { type: 'item_created' },
    actions: [{ type: 'notify', config: { message: 'New work' } }],
  });

const newPage = async (visibility: 'private' | 'org' = 'private') => {
  const { id: spaceId } = await nora.wikiCreateSpace({ name: 'Figures', visibility });
  return nora.wikiPage((await nora.wikiCreatePage({ spaceId, title: 'Margin', body: 'Our margin is 61 %.' })).id);
};

const newPortal = async () => {
  const { id } = await nora.portalCreate({ name: 'Lamps', slug: `lamps-${randomUUID()}`, accessMode: 'internal' });
  await nora.portalCreatePage(id, { title: 'Margin', path: '/margin', body: 'Our margin is 61 %.' });
  const [page] = await nora.portalPages(id);
  return { site: await nora.portalSite(id), page: page as PortalDocPage };
};
const openToAll = ({ site }: { site: PortalSite }) =>
  phone.portalUpdate(site.id, { accessMode: 'public', status: 'live' });

const newService = (about: object = {}) =>
  nora.bookingsCreateService({ name: 'Fitting', durationMin: 60, locationKind: 'showroom', staffIds: [], ...about });

const newCampaign = async () => {
  const { id: audienceId } = await nora.createAudience('Friends');
  const { id } = await nora.saveCampaign({
    ...draftOf(undefined, false),
    name: 'Spring',
    subject: 'Lamps',
    audienceId,
  });
  return (await nora.listCampaigns()).find((campaign) => campaign.id === id) as Campaign;
};
const writing = (subject: string) =>
  JSON.stringify({ trigger: { type: 'joined' }, steps: [{ type: 'send', subject, html: '<p>Hi</p>' }] });
const TEMPLATE = { name: 'Bill', subject: 'Bill', html: '<p>Hi</p>', text: 'Hi', tracking: false, fromLocal: 'bills' };

const newTicket = async () => {
  const about = { subject: 'Bulb', description: '', requesterEmail: 'theo@wickford.test' };
  return nora.getSupportTicket((await nora.createSupportTicket(about)).id);
};

const newEvent = () =>
  nora.createCalendarEvent({
    title: 'Fair',
    startAt: '2031-05-01T10:00:00Z',
    endAt: '2031-05-01T11:00:00Z',
    attendeeIds: [],
  });

const newFolder = (parentId?: string) => nora.createDriveFolder(`Folder ${randomUUID()}`, parentId);

const STEPS: Record<string, Step<unknown>> = {
  'a folder is deleted for good that has been brought back': step(
    async () => {
      const { id } = await newFolder();
      await nora.trashDriveNode(id);
      return nora.getDriveNode(id);
    },
    async ({ id }) => {
      await phone.restoreDriveNode(id);
      await phone.createDriveFolder('New', id);
      await phone.trashDriveNode(id);
    },
    (node) => nora.deleteDriveNode(node.id, node),
  ),
  'the trash is emptied into which something else has been thrown': step(
    async () => {
      await nora.trashDriveNode((await newFolder()).id);
      return (await nora.listDrive('trash')).nodes;
    },
    async () => phone.trashDriveNode((await newFolder()).id),
    (nodes) => nora.emptyDriveTrash(nodes.map(({ id }) => id)),
  ),
  'something is moved to a folder that strangers can open by now': step(
    async () => (await nora.listDrive('my', (await newFolder((await newFolder()).id)).id)).breadcrumbs,
    ([top]) => phone.createDrivePublicLink(top?.id ?? ''),
    async ([, folder]) => nora.moveDriveNode((await newFolder()).id, folder?.id ?? '', folder),
  ),
  'a page of the wiki is published whose space is public by now': step(
    newPage,
    ({ spaceId }) => phone.wikiUpdateSpace(spaceId, { visibility: 'public' }),
    (page) => nora.wikiPublish(page.id, page),
  ),
  'a page of the wiki is said to be true that says something else by now': step(
    async () => nora.wikiPublish((await newPage('org')).id),
    ({ id, spaceId }) => phone.wikiSavePage(id, { spaceId, title: 'Margin', body: 'It is 16 %.' }),
    (page) => nora.wikiVerify(page.id, page),
  ),
  'all drafts of a portal are published that everybody can read by now': step(newPortal, openToAll, ({ site }) =>
    nora.portalPublishDrafts(site.id, { isOpen: isOpen(site) }),
  ),
  'a branch is merged into a portal that everybody can read by now': step(
    async () => {
      const { site, page } = await newPortal();
      const { id } = await nora.portalCreateBranch(site.id, { name: 'Margin', pageIds: [page.id] });
      await nora.portalAddReview(id, { body: 'Good', decision: 'approve' });
      return { site, id };
    },
    openToAll,
    ({ site, id }) => nora.portalMerge(id, { isOpen: isOpen(site) }),
  ),
  'a portal is deleted that has been opened': step(newPortal, openToAll, ({ site }) =>
    nora.portalDelete(site.id, site),
  ),
  'a page of a portal is deleted that has been published': step(
    newPortal,
    ({ site }) => phone.portalPublishDrafts(site.id),
    ({ page }) => nora.portalDeletePage(page.id, page),
  ),
  'a form is published that has been closed': step(
    () => nora.createForm({ name: 'Survey' }).then(({ id }) => nora.publishForm(id)),
    ({ id }) => phone.closeForm(id),
    (form) => nora.publishForm(form.id, form),
  ),
  'a form is deleted that has been published': step(
    () => nora.createForm({ name: 'Survey' }),
    ({ id }) => phone.publishForm(id),
    (form) => nora.removeForm(form.id, form),
  ),
  'an appointment is cancelled that has been moved': step(
    async () => {
      const [from, to] = [0, 60].map((days) => new Date(Date.now() + days * DAY).toISOString());
      const { appointments } = await nora.bookingsWeek(from, to);
      return appointments.find(({ status }) => status === 'confirmed') as BookingAppointment;
    },
    ({ id, startAt }) =>
      phone.bookingsPatchAppointment(id, { startAt: new Date(Date.parse(startAt) + 90 * DAY).toISOString() }),
    (appointment) => nora.bookingsPatchAppointment(appointment.id, havingSeen(appointment, { status: 'cancelled' })),
  ),
  'a booking page is opened that offers something else by now': step(
    async () => nora.bookingsCreatePage({ name: 'Visit', serviceIds: [(await newService()).id] }),
    async ({ id, ...page }) =>
      phone.bookingsUpdatePage(id, { ...page, serviceIds: [...page.serviceIds, (await newService()).id] }),
    (page) => nora.bookingsUpdatePage(page.id, goingOnFrom(page, { ...page, status: 'live' })),
  ),
  'a service is offered that costs nothing by now': step(
    () => newService({ priceCents: 9900, active: false }),
    (service) => phone.bookingsUpdateService(service.id, { ...service, priceCents: 0 }),
    (service) => nora.bookingsUpdateService(service.id, goingOnFrom(service, { ...service, active: true })),
  ),
  'a service is deleted that has been put to use': step(
    () => newService({ active: false }),
    (service) => phone.bookingsUpdateService(service.id, { ...service, active: true }),
    (service) => nora.bookingsRemoveService(service.id, service),
  ),
  'a campaign is deleted that has been planned': step(
    newCampaign,
    ({ id }) => phone.approveCampaign(id),
    (campaign) => nora.deleteCampaign(campaign.id, campaign),
  ),
  'a campaign goes to other readers by now': step(
    newCampaign,
    ({ audienceId }) => phone.saveAudienceSegment(audienceId ?? '', '{"tags":["vip"]}'),
    (campaign) => nora.approveCampaign(campaign.id, { ...campaign, segmentJson: '{}' }),
  ),
  'a flow is started that writes something else by now': step(
    () => nora.saveAutomation({ name: 'Welcome', enabled: false, definitionJson: writing('Hello') }),
    (flow) => phone.saveAutomation({ ...flow, definitionJson: writing('Buy now') }),
    (flow) => nora.saveAutomation(goingOnFrom(flow, { ...flow, enabled: true })),
  ),
  'an audience is deleted that has got people': step(
    () => nora.createAudience('Trial'),
    ({ id: audienceId }) =>
      phone.addCampaignContact({
        audienceId,
        email: 'ida@harbour.test',
        consentText: 'Yes',
        source: 'Fair',
        positiveAct: true,
      }),
    (audience) => nora.deleteAudience(audience.id, audience),
  ),
  'an earlier text of a template comes back over one that was mended': step(
    async () =>
      nora.saveRelayTemplate({ ...TEMPLATE, id: (await nora.saveRelayTemplate(TEMPLATE)).id, subject: 'Bil' }),
    ({ id }) => phone.saveRelayTemplate({ ...TEMPLATE, id, subject: 'Your bill' }),
    (template) => nora.restoreRelayTemplate(template.id, 0, template),
  ),
  'a customer gets an answer though a colleague has noted that they should not': step(
    newTicket,
    ({ id }) => jun.addSupportComment(id, { body: 'Do NOT write: lawyers', isInternal: true }),
    ({ id, comments }) =>
      nora.addSupportComment(id, goingOnFrom({ notes: comments.length }, { body: 'Hello', isInternal: false })),
  ),
  'a customer gets a macro that says something else by now': step(
    () => nora.createSupportMacro({ name: 'Thanks', body: 'Thank you.' }),
    ({ id }) => jun.updateSupportMacro(id, { body: 'No.' }),
    async (macro) =>
      nora.applySupportMacro((await newTicket()).id, goingOnFrom(macro, { macroId: macro.id, asInternal: false })),
  ),
  'an article is deleted that has been published': step(
    () => nora.createSupportKb({ title: 'Bulbs', body: 'E27', tags: [] }),
    ({ id }) => jun.updateSupportKb(id, { published: true }),
    (article) => nora.deleteSupportKb(article.id, article),
  ),
  'a deal is deleted that has been won': step(
    () => nora.crmCreateDeal({ title: 'Lobby', accountName: 'Tern' }),
    ({ id }) => phone.crmUpdateDeal(id, { stageKey: 'won' }),
    (deal) => nora.crmDeleteDeal(deal.id, deal),
  ),
  'an empty contact is deleted that has been filled in': step(
    () => nora.createContact({ firstName: 'Ada' }),
    ({ id }) => phone.updateContact(id, { emails: [{ type: 'work', email: 'ada@engine.test', primary: true }] }),
    (contact) => nora.deleteContact(contact.id, contact),
  ),
  'a note is deleted for good that has been written on': step(
    async () => {
      const { id } = await nora.createNote({ title: 'Ideas' });
      await nora.trashNote(id);
      return (await nora.notesItems({ trashed: true })).find((note) => note.id === id) as NoteSummary;
    },
    async ({ id }) => {
      await phone.restoreNote(id);
      await phone.updateNote(id, { body: 'Brass' });
      await phone.trashNote(id);
    },
    (note) => nora.deleteNote(note.id, note),
  ),
  'somebody is removed whom a colleague has let in again': step(
    async () => {
      const person = await nora.adminInviteUser({
        localPart: `ida-${randomUUID()}`,
        fullName: 'Ida Holm',
        roles: ['member'],
        contactEmail: 'ida@harbour.test',
      });
      return nora.adminUpdateUser(person.id, { status: 'disabled' });
    },
    ({ id }) => phone.adminUpdateUser(id, { status: 'active' }),
    (person) => nora.adminRemoveUser(person.id, person),
  ),
  'an event is called off that has been moved': step(
    newEvent,
    ({ id }) => phone.updateCalendarEvent(id, { startAt: '2031-06-01T10:00:00Z', endAt: '2031-06-01T11:00:00Z' }),
    (event) => nora.deleteCalendarEvent(event.id, event),
  ),
  'a channel is archived in which somebody has written': step(
    () => nora.createChatSpace({ name: `quiet-${randomUUID()}`, visibility: 'public', memberIds: [] }),
    ({ id }) => phone.sendChatMessage(id, { body: 'Still here' }),
    ({ id, lastMessageAt }) => nora.archiveChatSpace(id, { lastMessageAt }),
  ),
  'a mail is deleted for good that has been brought back': step(
    async () => {
      const { id } = await nora.saveMailDraft({ subject: 'Offer', body: 'Hi' });
      return nora.moveMail(id, 'trash');
    },
    ({ id }) => phone.moveMail(id, 'archive'),
    (mail) => nora.purgeMail(mail.id, mail),
  ),
  'an article is published that says something else by now': step(
    () => nora.createSupportKb({ title: 'Bulbs', body: 'E27', tags: [] }),
    ({ id }) => phone.updateSupportKb(id, { body: 'Ask Jun' }),
    (article) => nora.updateSupportKb(article.id, goingOnFrom(article, { published: true })),
  ),
  'a page of a portal is published that says something else by now': step(
    newPortal,
    ({ site, page }) => phone.portalSavePage(site.id, page.id, { ...page, body: 'It is 16 %.' }),
    ({ site, page: { id, ...page } }) =>
      nora.portalSavePage(site.id, id, goingOnFrom(page, { ...page, status: 'published' })),
  ),
  'a letter is deleted for good that somebody writes on': step(
    async () => {
      const { id } = await nora.createDoc({ title: 'Offer' });
      await nora.trashDoc(id);
      return nora.getDoc(id);
    },
    ({ id }) => phone.restoreDoc(id),
    (doc) => nora.deleteDoc(doc.id, doc),
  ),
  'a rule is deleted that has been put to use': step(
    newRule,
    ({ id }) => phone.updateAutomationRule(id, { enabled: true }),
    (rule) => nora.deleteAutomationRule(rule.id, rule),
  ),
  'a rule is switched on that calls an address by now': step(
    newRule,
    ({ id }) => phone.updateAutomationRule(id, { actions: [{ type: 'webhook', config: { url: 'https://a.test' } }] }),
    (rule) => nora.updateAutomationRule(rule.id, havingSeen(rule, { enabled: true })),
  ),
};

/** What no screen says: names within the code, ids, fingerprints, and times as the server writes them. */
const UNREADABLE = /[a-z][A-Z]|[0-9a-f]{8}|\d{4}-\d\d-\d\d/;

test.each(Object.entries(STEPS))('%s: not before the person has seen that', async (_, { shown, meanwhile, tap }) => {
  const before = await shown();
  await meanwhile(before);
  const refused = await refusal(tap(before));
  expect(refused).toMatch(/ (meanwhile|by now|not in the trash)/);
  expect(refused.replaceAll(/“[^”]*”/g, '')).not.toMatch(UNREADABLE); // Names are what people have chosen.
  // A step is refused only to somebody who has something old before them.
  expect(await refusal(tap(await shown()))).toBe('accepted');
});
