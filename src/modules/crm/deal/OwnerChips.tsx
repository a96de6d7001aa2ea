import { useState } from 'react';

import type { Deal } from '@/shared/crm';
import { type DirectoryMember, findMembers, memberName } from '@/shared/directory';
import { ErrorLine } from '@/ui/ErrorLine';
import { SearchField } from '@/ui/forms/SearchField';
import { useMembers } from '@/ui/lists/useMembers';
import { SideBySide } from '@/ui/SideBySide';

import { CrmChip } from '../kit';

/** How many people show. More are searched. */
const IN_SIGHT = 12;

type Props = { deal: Deal; chosen: string; onChoose: (id: string) => void };

/** Who looks after a deal: whoever does now, then everybody else. */
export function OwnerChips({ deal: { ownerId, ownerName }, chosen, onChoose }: Props) {
  const { data: members = [], error } = useMembers('crm');
  const [search, setSearch] = useState('');
  const others = members.filter(({ id, status }) => status === 'active' && id !== ownerId);
  const isMany = others.length > IN_SIGHT;
  // Somebody who was found and chosen stays in sight.
  const found = isMany ? findMembers(others, search).slice(0, IN_SIGHT) : others;
  const picked = others.filter((member) => member.id === chosen && !found.includes(member));
  const chip = (id: string, name: string) => (
    <CrmChip key={id} label={name} on={id === chosen} onPress={() => onChoose(id)} />
  );
  return (
    <>
      {isMany && <SearchField placeholder="Search people" value={search} onChange={setSearch} found={found.length} />}
      <SideBySide label="Owner">
        {chip(ownerId, ownerName)}
        {[...picked, ...found].map((member: DirectoryMember) => chip(member.id, memberName(member)))}
      </SideBySide>
      <ErrorLine loadError={error} />
    </>
  );
}
