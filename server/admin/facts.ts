import type { MemberDoors } from '../core/doors';
import { CURRENCIES } from './currencies';
import { domains, hostnames } from './organization';

/** What others than administrators read of the organisation, such as whoever runs its store. */
export function organizationFacts(on: MemberDoors) {
  on.get('/admin/currencies', () => CURRENCIES);
  on.get('/admin/domains', ({ org }) => domains(org).all());
  on.get('/admin/custom-hostnames', ({ org }) => hostnames(org).all());
}
