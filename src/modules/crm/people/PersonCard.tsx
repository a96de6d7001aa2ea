import { countLabel } from '@/shared/basics/countLabel';
import { Panel } from '@/ui/Panel';

import { Facts, PersonHead } from '../kit';
import { money } from '../money';
import type { CrmPersonRow } from './people';

/** Somebody's part in the CRM: "2 open · 1 lead · $5,400". */
function partIn({ openDeals, leads, openAmountCents }: CrmPersonRow) {
  const parts = [
    openDeals > 0 && `${openDeals} open`,
    leads > 0 && countLabel(leads, 'lead'),
    openDeals === 0 && leads === 0 && 'Contact',
    openAmountCents !== 0 && money(openAmountCents),
  ];
  return parts.filter(Boolean).join(' · ');
}

export const PersonCard = ({ person }: { person: CrmPersonRow }) => (
  <Panel>
    <PersonHead initialsOf={person.name} name={person.name} detail={person.email || 'No email'} />
    <Facts lines={[person.company || 'No company', partIn(person)]} />
  </Panel>
);
