import { useState } from 'react';

import { createSaver } from './saving';

/** The title of an open file: it follows the server, but for what is being typed. A blank one is saved as `untitled`. */
export function useFileTitle(stored: string, untitled: string, save: (title: string) => Promise<unknown>) {
  const [typed, setTyped] = useState<string | null>(null);
  const [saver] = useState(() =>
    createSaver(async (title: string) => {
      await save(title.trim() || untitled);
      setTyped((now) => (now === title ? null : now));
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
