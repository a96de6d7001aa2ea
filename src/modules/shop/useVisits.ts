import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';

import { isDoneByKeys } from '@/platform/keys/keysGoOn';

/** Counts a person's visits to a screen. As a part of a list's topic, it has the list begin at its top. */
export function useVisits() {
  const [visits, setVisits] = useState(0);
  useFocusEffect(() => {
    if (!isDoneByKeys()) setVisits((before) => before + 1);
  });
  return visits;
}
