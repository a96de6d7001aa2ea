import { afterAll, beforeAll, expect, test } from 'vitest';
import { type ZodType, z } from 'zod';

import type { QvApiClient } from '@/api/client';
import { changesFrom, goingOnFrom, requestFrom } from '@/api/goesOnFrom';
import * as billing from '@/modules/admin/billing/format';
import * as profile from '@/modules/admin/organization/profile';
import * as service from '@/modules/bookings/services/draft';
import * as campaign from '@/modules/campaigns/editor/draft';
import * as mailing from '@/modules/campaigns/settings/details';
import * as contact from '@/modules/contacts/edit/draft';
import * as deal from '@/modules/crm/deal/draft';
import * as builder from '@/modules/forms/builder/content';
import * as template from '@/modules/relay/format';
import * as product from '@/modules/shop/product/draft';
import * as taxes from '@/modules/shop/settings/taxes';
import * as store from '@/modules/shop/storefront/details';
import * as rule from '@/modules/work/automation/ruleDraft';
import { valueInWords } from '@/ui/forms/collisionWords';

import { signIn } from '../../server/testing/client';
import { startServer, type TestServer } from '../../server/testing/server';

let server: TestServer;
let clients: [QvApiClient, QvApiClient];
beforeAll(async () => {
  server = await startServer();
  clients = [await signIn(server), await signIn(server)];
  for (const client of clients)
    client.setOnCollision(async ({ theirs }) => {
      throw new Error(`nobody has changed ${Object.keys(theirs)}`);
    });
});
afterAll(() => server.stop());

const first = <Item>(items: Item[]) => items[0] as Item;

/** A form: what it holds of a record, how it saves that, and what two people change in it. */
const form = <Values extends object>(
  open: (client: QvApiClient) => Promise<Values>,
  save: (client: QvApiClient, values: NoInfer<Values>) => Promise<unknown>,
  one: Partial<NoInfer<Values>>,
  other: Partial<NoInfer<Values>>,
) => ({ open, save, one, other }) as unknown as Form;

type Form = {
  open: (client: QvApiClient) => Promise<object>;
  save: (client: QvApiClient, values: object) => Promise<unknown>;
  one: object;
  other: object;
};

const FORMS: Record<string, Form> = {
  'company profile': form(
    async (client) => profile.toForm(await client.adminGetOrganization()),
    (client, values) => client.adminUpdateOrganization(requestFrom(values, profile.readProfile)),
    { industry: 'Lamps' },
    { contactPhone: '+44 1584 1', currency: 'EUR' },
  ),
  'billing details': form(
    async (client) => billing.toContact(await client.adminGetBilling()),
    (client, values) => client.adminUpdateBilling(requestFrom(values, billing.readContact)),
    { alternateEmail: 'bills@post.test' },
    { billingCountry: 'FR' },
  ),
  'booked service': form(
    async (client) => service.draftOf(service.serviceInput(first(await client.bookingsServices()))),
    async (client, values) =>
      client.bookingsUpdateService(first(await client.bookingsServices()).id, requestFrom(values, service.inputOf)),
    { price: '75' },
    { name: 'Fitting at home' },
  ),
  'booking page': form(
    async (client) => {
      const { name, description, status, serviceIds, assignment } = first(await client.bookingsPages());
      return { name, description, status, serviceIds, assignment };
    },
    async (client, values) => client.bookingsUpdatePage(first(await client.bookingsPages()).id, values),
    { description: 'Come and see us.' },
    { status: 'draft' },
  ),
  hours: form(
    (client) => client.bookingsAvailability(),
    (client, values) => client.bookingsSaveAvailability(values),
    { bufferMin: 30 },
    { dailyLimit: 3 },
  ),
  'person who serves': form(
    async (client) => {
      const { bookable, title, serviceIds } = first(await client.bookingsStaff());
      return { bookable, title, serviceIds };
    },
    async (client, values) => client.bookingsUpdateStaff(first(await client.bookingsStaff()).userId, values),
    { bookable: false },
    { title: 'Fitter', serviceIds: [] },
  ),
  campaign: form(
    async (client) => campaign.draftOf(first(await client.listCampaigns()), false),
    async (client, values) => {
      const { id } = first(await client.listCampaigns());
      return client.saveCampaign(requestFrom(values, (typed) => campaign.requestOf(typed, id)));
    },
    { subject: 'Two lamps' },
    { html: '<p>Hello</p>' },
  ),
  'campaign settings': form(
    async (client) => mailing.detailsOf(await client.campaignSettings()),
    (client, values) => client.patchCampaignSettings(changesFrom(values, mailing.requestOf)),
    { fromName: 'Wickford lamps' },
    { hours: '12' },
  ),
  contact: form(
    async (client) => contact.draftOf(first((await client.listContacts({ q: 'ines' })).contacts)),
    async (client, values) => {
      const ines = first((await client.listContacts({ q: 'ines' })).contacts);
      return client.updateContact(
        ines.id,
        changesFrom(values, (typed) => contact.requestOf(typed, ines)),
      );
    },
    { phone: '+351 1' },
    { notes: 'Moves in March.' },
  ),
  deal: form(
    async (client) => deal.draftOf(first(await client.crmDeals())),
    async (client, values) =>
      client.crmUpdateDeal(first(await client.crmDeals()).id, requestFrom(values, deal.requestOf)),
    { amount: '1250' },
    { title: 'Forty lamps' },
  ),
  'form in the builder': form(
    async (client) => builder.contentOf(await client.form(first(await client.formsItems()).id)),
    async (client, values) => {
      const shown = await client.form(first(await client.formsItems()).id);
      return client.updateForm(
        shown.id,
        changesFrom(values, (typed) => builder.requestOf(shown, typed)),
      );
    },
    { name: 'Lamp repair' },
    { confirmation: 'We write soon.' },
  ),
  'template of Relay': form(
    async (client) => template.templateForm(first(await client.listRelayTemplates()), false),
    async (client, values) => {
      const { id } = first(await client.listRelayTemplates());
      return client.saveRelayTemplate(requestFrom(values, (typed) => ({ id, ...template.requestOf(typed) })));
    },
    { html: '<p>Thanks, {{name}}.</p>' },
    { subject: 'Your lamp' },
  ),
  'store details': form(
    async (client) => store.detailsOf((await client.getShop()).store),
    (client, values) => client.shopUpdateStore(requestFrom(values, store.requestOf)),
    { supportPhone: '+44 1' },
    { supportEmail: 'shop@wickford.test' },
  ),
  taxes: form(
    async (client) => taxes.taxesOf(await client.shopTax()),
    (client, values) => client.shopUpdateTax(requestFrom(values, taxes.needRequest)),
    { rate: '19' },
    { label: 'VAT' },
  ),
  product: form(
    async (client) => product.draftOf(first((await client.shopListProducts()).products), 2),
    async (client, values) => {
      const shown = first((await client.shopListProducts()).products);
      return client.shopUpdateProduct(
        shown.id,
        requestFrom(values, (typed) => product.requestOf(typed, shown, 2, '0')),
      );
    },
    { price: '99.50' },
    { title: 'Pier lamp, large' },
  ),
  'automation rule': form(
    async (client) => rule.draftOf(first(await client.listAutomationRules())),
    async (client, values) =>
      client.updateAutomationRule(first(await client.listAutomationRules()).id, changesFrom(values, rule.requestOf)),
    { name: 'Late work' },
    { conditions: [{ field: 'priority', op: 'eq', value: 'high' }] },
  ),
};

test.each(Object.entries(FORMS))(
  'two people who change one %s both keep their work',
  async (_, { open, save, one, other }) => {
    const before = await open(clients[0]);
    // A screen may copy the values of its form, to trim a name for instance.
    const typed = (fields: object) => ({ ...goingOnFrom(before, { ...before, ...fields }) });
    await save(clients[1], typed(other));
    await save(clients[0], typed(one));
    await save(clients[0], typed(one)); // The answer got lost.
    expect(await open(clients[0])).toMatchObject({ ...other, ...one });
  },
);

type Schema = { enum?: string[]; properties?: Record<string, Schema>; items?: Schema; anyOf?: Schema[] };

/** The choices of a request, by its fields. */
const choicesIn = ({ enum: words, properties = {}, items, anyOf = [] }: Schema, field = ''): [string, string][] => [
  ...(words ?? []).map((word): [string, string] => [field, word]),
  ...Object.entries(properties).flatMap(([name, schema]) => choicesIn(schema, name)),
  ...[...anyOf, ...(items ? [items] : [])].flatMap((schema) => choicesIn(schema, field)),
];

test('who has to decide between two versions reads words, and no choice as it is stored', () => {
  const raw = server.routes.flatMap(({ method, url, config }) => {
    const { rule } = Object(config) as { rule?: ZodType };
    if (!rule || !['PATCH', 'PUT'].includes(String(method))) return [];
    const schema = z.toJSONSchema(rule, { io: 'input', unrepresentable: 'any' }) as Schema;
    const inWords = ([field, word]: [string, string]) =>
      valueInWords({ field, path: url.replace('/api/v1', '') }, word, '');
    return choicesIn(schema).filter((choice) => !/^([A-Z]|is |is$|contains$)[^_]*$/.test(inWords(choice)));
  });
  expect(raw).toEqual([]);
});
