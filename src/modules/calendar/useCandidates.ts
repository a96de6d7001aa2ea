import { useEffect, useState } from 'react';

import { apiClient } from '@/api/client';
import type { AttendeeCandidate } from '@/shared/calendar';
import { useSettled } from '@/ui/useSettled';

/** Whom the typed text may mean. While people type on, the last answer stays. */
export function useCandidates(text: string): AttendeeCandidate[] {
  const typed = text.trim();
  const q = useSettled(typed);
  const [found, setFound] = useState<AttendeeCandidate[]>([]);
  useEffect(() => {
    let isNewest = true;
    const show = (people: AttendeeCandidate[]) => isNewest && setFound(people);
    if (q) apiClient.searchCalendarAttendees(q, 8).then(show, () => show([]));
    else setFound([]);
    return () => {
      isNewest = false;
    };
  }, [q]);
  return typed ? found : [];
}
