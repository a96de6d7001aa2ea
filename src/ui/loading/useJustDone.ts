import { useState } from 'react';

import { useSettled } from './useSettled';

type Action = { running: boolean; error: string | null };

/** Whether an action has succeeded a moment ago. */
export function useJustDone({ running, error }: Action): boolean {
  const [ends, setEnds] = useState({ running, count: 0 });
  if (ends.running !== running) setEnds({ running, count: ends.count + Number(!running && !error) });
  return useSettled(ends.count, 2000) !== ends.count;
}
