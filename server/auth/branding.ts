import type { BrandingContext, OrgBranding, SessionUser } from '@/shared';

import type { Org } from '../core/store';

const brandings = (org: Org) => org.records<OrgBranding & { id: string }>('branding');

export const setBranding = (org: Org, branding: OrgBranding) => void brandings(org).put({ ...branding, id: 'own' });

/** The look that the client shows a person. It remembers it under the domain of their address. */
export function brandingFor(org: Org, { email }: SessionUser): BrandingContext {
  const [own] = brandings(org).all();
  if (!own) return { custom: false, branding: null };
  const { id: _, ...branding } = own;
  return { custom: true, branding, domain: email.split('@')[1] };
}
