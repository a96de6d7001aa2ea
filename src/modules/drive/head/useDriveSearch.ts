import { useEffect, useState } from 'react';

import { useSettled } from '@/ui/loading/useSettled';

import { useDriveStore } from '../drive.store';

/** The debounce of the search, in milliseconds. */
const REST = 530;

/** The search in an open place. It goes on until the whole listing is there again. */
export function useDriveSearch() {
  const [text, setText] = useState('');
  const isFiltered = useDriveStore((s) => s.query !== '' || s.found);
  const found = useDriveStore((s) => (s.found ? s.nodes.length : undefined));
  const setQuery = useDriveStore((s) => s.setQuery);
  const load = useDriveStore((s) => s.load);
  const settled = useSettled(text.trim(), REST);

  useEffect(() => {
    if (settled === useDriveStore.getState().query) return;
    setQuery(settled);
    void load({ silent: true });
  }, [settled, setQuery, load]);

  return { text, setText, found, searching: text.trim() !== '' || isFiltered };
}
