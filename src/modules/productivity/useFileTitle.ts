import { useState } from 'react';

import { createSaver } from './saving';

type Options = {
  /** An emptied field does not show what it is saved as. */
  staysBlank?: boolean;
};

/** The title of an open file: it follows the server, but for what is being typed. A blank one is saved as `untitled`. */
export function useFileTitle(
  stored: string,
  untitled: string,
  save: (title: string) => Promise<unknown>,
  { staysBlank = false }: Options = {},
) {
  const [typed, setTyped] = useState<string | null>(null);
  const [saver] = useState(() =>
    createSaver(async (title: string) => {
      const isBlank = !title.trim();
      await save(isBlank ? untitled : title.trim());
      if (!isBlank || !staysBlank) setTyped((now) => (now === title ? null : now));
    }, 700),
  );
  return {
    title: typed ?? stored,
    change: (title: string) => {
      setTyped(title);
      saver.change(title);
    },
    /** Forgets what is typed. */
    reset: () => setTyped(null),
    saver,
  };
}
