import { useState } from 'react';

import { useAskFirst } from '@/ui/dialogs/useAskFirst';

/**
 * The item that is open in the editor below its list, as the list holds it by now. While something is unsaved there,
 * another item opens only after a question.
 */
export function useOpened<Item extends { id: string }>(items: Item[] = []) {
  const [opened, setOpened] = useState<Item | 'new' | null>(null);
  const [isChanged, setChanged] = useState(false);
  const askFirst = useAskFirst(isChanged);
  const idOf = (item: typeof opened) => (item === 'new' ? item : item?.id);
  return {
    opened: opened && opened !== 'new' ? (items.find(({ id }) => id === opened.id) ?? opened) : opened,
    open: (item: Item | 'new') => idOf(item) !== idOf(opened) && askFirst(() => setOpened(item)),
    /** Closes this item, and not another one that has been opened meanwhile. */
    close: () => setOpened((now) => (now === opened ? null : now)),
    onChange: setChanged,
  };
}
