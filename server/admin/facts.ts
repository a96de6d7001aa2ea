import { addCustomHostnameSchema } from '@/shared';

import type { MemberDoors } from '../core/doors';
import { ONLY_LOOKS } from '../core/unseen';
import { CURRENCIES } from './currencies';
import { listDomains } from './domains';
import { addHostname, listHostnames, mappableModules, removeHostname, verifyHostname } from './hostnames';

/** The organisation's facts for others than administrators, such as whoever runs its store. */
export function organizationFacts(on: MemberDoors) {
  on.get('/admin/currencies', () => CURRENCIES);
  on.get('/admin/domains', ({ store, org }) => listDomains(store, org));

  on.get('/admin/custom-hostnames', ({ store, org }) => listHostnames(store, org));
  on.get('/admin/custom-hostnames/modules', () => mappableModules());
  on.post('/admin/custom-hostnames', addCustomHostnameSchema, ({ store, org, user, body }) =>
    addHostname(store, org, user, body),
  );
  on.unseen(ONLY_LOOKS).post('/admin/custom-hostnames/:id/verify', ({ store, org, user, params }) =>
    verifyHostname(store, org, user, params.id),
  );
  on.delete('/admin/custom-hostnames/:id', ({ store, org, user, params, step }) =>
    removeHostname(store, org, user, params.id, step),
  );
}
