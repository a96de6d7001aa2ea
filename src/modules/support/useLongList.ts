import { useState } from 'react';

import { byId } from '@/shared/basics/lists';
import { queryClient } from '@/ui/loading/queryClient';
import { useLoaded } from '@/ui/loading/useLoaded';

const AT_ONCE = 100;
const MOST = 500;

type Page = { limit: number; offset: number };
type Rows<Name extends string> = { total: number } & Record<Name, { id: string }[]>;

/** What a long list shows: its first hundred rows, and more as somebody comes near their end. Those before stay meanwhile. */
export function useLongList<Name extends string, Answer extends Rows<Name>>(
  name: Name,
  about: readonly string[],
  ask: (page: Page) => Promise<Answer>,
  fallback: string,
  options: { stays?: boolean } = {},
) {
  const topic = about.join('\n');
  const [asked, setAsked] = useState({ topic, limit: AT_ONCE });
  const limit = asked.topic === topic ? asked.limit : AT_ONCE;
  const keyOf = (count: number) => ['support', name, ...about, count] as const;
  const askAll = async () => {
    const offsets = Array.from({ length: limit / AT_ONCE }, (_, index) => index * AT_ONCE);
    const pages = await Promise.all(offsets.map((offset) => ask({ limit: AT_ONCE, offset })));
    // What has moved on between two pages comes twice.
    const rows = [...byId(pages.flatMap((page) => page[name])).values()];
    return { ...(pages[0] as Answer), [name]: rows };
  };
  const loaded = useLoaded(keyOf(limit), askAll, fallback, options);
  const data = loaded.data ?? queryClient.getQueryData<Answer>(keyOf(limit - AT_ONCE));
  return {
    ...loaded,
    data,
    /** Asks for more rows, unless all have come. */
    more: () => {
      if (limit < Math.min(MOST, data?.total ?? 0)) setAsked({ topic, limit: limit + AT_ONCE });
    },
  };
}
