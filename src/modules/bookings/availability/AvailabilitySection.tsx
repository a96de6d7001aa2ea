import { useState } from 'react';

import { useAuthStore } from '@/session/auth.store';
import { useAskFirst } from '@/ui/dialogs/useAskFirst';

import { ChipChoice, ErrorText, Muted } from '../kit';
import { useOffer } from '../useOffer';
import { PersonHours } from './PersonHours';

export function AvailabilitySection() {
  const { staff, error } = useOffer();
  const [chosen, setChosen] = useState('');
  const [isChanged, setChanged] = useState(false);
  const askFirst = useAskFirst(isChanged);
  const ownId = useAuthStore((s) => s.user?.id);
  // People see their own hours first: whoever enters a day off without a look at the names means theirs.
  const userId = chosen || (staff.find((member) => member.userId === ownId) ?? staff[0])?.userId;
  if (!userId)
    return (
      <>
        <Muted>Hours load from the people in Admin.</Muted>
        <ErrorText loadError={error} />
      </>
    );
  return (
    <>
      <Muted>Bookings reads Calendar free/busy when that switch is on.</Muted>
      <ChipChoice
        label="Staff"
        value={userId}
        options={staff.map((member) => ({ value: member.userId, label: member.name }))}
        onChange={(next) => next !== userId && askFirst(() => setChosen(next))}
      />
      <PersonHours key={userId} userId={userId} onChange={setChanged} />
    </>
  );
}
