import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';

import { isDoneByKeys } from '@/platform/keysGoOn';

/** Counts how often the person has come to a screen. A list that takes it for a part of its topic begins at its top. */
export function useVisits() {
  const [visits, setVisits] = useState(0);
  useFocusEffect(() => {
    if (!isDoneByKeys()) setVisits((before) => before + 1);
  });
  return visits;
}
