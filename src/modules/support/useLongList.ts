import { useState } from 'react';

import { queryClient } from '@/ui/loading/queryClient';
import { useLoaded } from '@/ui/loading/useLoaded';

const AT_ONCE = 100;
const MOST = 500;

/** What a long list shows: its first hundred rows, and more as somebody comes near their end. Those before stay meanwhile. */
export function useLongList<Answer>(
  about: readonly string[],
  ask: (limit: number) => Promise<Answer>,
  fallback: string,
  options: { stays?: boolean } = {},
) {
  const topic = about.join('\n');
  const [asked, setAsked] = useState({ topic, limit: AT_ONCE });
  const limit = asked.topic === topic ? asked.limit : AT_ONCE;
  const keyOf = (count: number) => ['support', ...about, count] as const;
  const loaded = useLoaded(keyOf(limit), () => ask(limit), fallback, options);
  return {
    ...loaded,
    data: loaded.data ?? queryClient.getQueryData<Answer>(keyOf(limit - AT_ONCE)),
    /** Asks for more rows, unless all have come. */
    more: (received: number) => {
      if (received === limit && limit < MOST) setAsked({ topic, limit: limit + AT_ONCE });
    },
  };
}
