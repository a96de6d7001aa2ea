import { useEffect, useState } from 'react';

import { localDate } from './sections';

const EVERY = 15_000;

/** The day that it is where the phone is, also when the app stays open over midnight. */
export function useLocalDate() {
  const [date, setDate] = useState(() => localDate());
  useEffect(() => {
    const timer = setInterval(() => setDate(localDate()), EVERY);
    return () => clearInterval(timer);
  }, []);
  return date;
}
