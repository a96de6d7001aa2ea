import type { Page } from '@playwright/test';

import { expect, field, frontButton, open, signIn, test } from './fixtures';

const press = (page: Page, name: string | RegExp) => frontButton(page, name).click();
const edit = (page: Page) => page.getByRole('button', { name: 'Edit', exact: true }).first().click();

type Draft = {
  kind: string;
  title?: string;
  /** The record's fields while only its writers see it, and once others do. */
  hidden: Record<string, unknown>;
  shown: Record<string, unknown>;
  open: (page: Page) => Promise<void>;
  field: string;
  save: string;
};

const DRAFTS: Draft[] = [
  {
    kind: 'portal-page',
    title: 'Getting started',
    hidden: { status: 'draft' },
    shown: { status: 'published' },
    open: async (page) => {
      await open(page, 'portal');
      await open(page, 'portal-pages');
      await press(page, /^Getting started/);
    },
    field: 'Markdown',
    save: 'Save draft',
  },
  {
    kind: 'portal-page',
    title: 'Ordering for a customer',
    hidden: { status: 'published', audience: 'partner' },
    shown: { audience: 'public' },
    open: async (page) => {
      await open(page, 'portal');
      await open(page, 'portal-pages');
      await press(page, /^Ordering for/);
    },
    field: 'Markdown',
    save: 'Publish',
  },
  {
    kind: 'portal',
    hidden: { status: 'live', accessMode: 'partner' },
    shown: { accessMode: 'public' },
    open: async (page) => {
      await open(page, 'portal');
      await open(page, 'portal-settings');
    },
    field: 'Description',
    save: 'Save',
  },
  {
    kind: 'kb-article',
    title: 'My light hums or flickers when I dim it',
    hidden: { published: false },
    shown: { published: true },
    open: async (page) => {
      await open(page, 'support');
      await open(page, 'support-kb');
      await press(page, /^My light hums/);
    },
    field: 'Body',
    save: 'Save',
  },
  {
    kind: 'booking-page',
    hidden: { status: 'draft' },
    shown: { status: 'live' },
    open: async (page) => {
      await open(page, 'bookings');
      await open(page, 'bookings-pages');
      await edit(page);
    },
    field: 'Description',
    save: 'Save page',
  },
  {
    kind: 'shop-product',
    title: 'Harbour pendant',
    hidden: { published: false },
    shown: { published: true },
    open: async (page) => {
      await open(page, 'shop');
      await open(page, 'shop-products');
      await edit(page);
    },
    field: 'Description',
    save: 'Save product',
  },
  {
    kind: 'marketing-flow',
    hidden: { enabled: false },
    shown: { enabled: true },
    open: async (page) => {
      await open(page, 'marketing');
      await page.getByTestId('campaigns-menu').click();
      await page.getByTestId('campaigns-nav-flows').click();
      await edit(page);
    },
    field: 'Subject',
    save: 'Save flow',
  },
];

test('what is written in a draft that others see by now stays with its writer until they know', async ({
  page,
  server: { org },
}) => {
  await signIn(page);
  for (const { kind, title, hidden, shown, ...draft } of DRAFTS)
    await test.step(kind, async () => {
      const records = org.records<{ id: string; title?: string }>(kind);
      const [first] = records.where(title ? { title } : {});
      const { id } = records.put({ ...first, ...hidden } as { id: string });
      await draft.open(page);
      await field(page, draft.field).first().fill('Half a sen');
      records.put({ ...records.need(id, ''), ...shown });
      await press(page, draft.save);
      await expect(page.getByRole('dialog')).toContainText('has changed elsewhere meanwhile');
      expect(JSON.stringify(records.find(id))).not.toContain('Half a sen');
      await press(page, 'Keep mine');
      await expect.poll(() => JSON.stringify(records.find(id))).toContain('Half a sen');
      expect(records.find(id)).toMatchObject(hidden);
    });
});
