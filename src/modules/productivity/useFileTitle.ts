import { useState } from 'react';

import { goingOnFrom } from '@/api/goesOnFrom';
import type { SuiteFile } from '@/shared/suiteFiles';

import { createSaver } from './saving';
import { newestIn } from './together';

type Rename = (change: { title: string }) => Promise<Pick<SuiteFile, 'title'>>;

/** Renames a file, unless it has got another title elsewhere than the last that this editor has heard of. */
function createNaming(save: Rename, known: string) {
  return {
    goOn: (title: string) => {
      known = title;
    },
    name: async (title: string) => {
      const renamed = await save(goingOnFrom({ title: known }, { title })).catch((failure) => {
        // Whoever would rather go on writing has read the other title.
        known = newestIn<SuiteFile>(failure)?.title ?? known;
        throw failure;
      });
      known = renamed.title;
    },
  };
}

type Options = {
  /** Whether an emptied field stays empty, and does not show the title that is saved in its place. */
  staysBlank?: boolean;
};

/** The title of an open file: it follows the server, but for what is being typed. A blank one is saved as `untitled`. */
export function useFileTitle(stored: string, untitled: string, save: Rename, { staysBlank = false }: Options = {}) {
  const [typed, setTyped] = useState<string | null>(null);
  const [naming] = useState(() => createNaming(save, stored));
  const [saver] = useState(() =>
    createSaver(async (title: string) => {
      const isBlank = !title.trim();
      await naming.name(isBlank ? untitled : title.trim());
      if (!isBlank || !staysBlank) setTyped((now) => (now === title ? null : now));
    }, 700),
  );
  return {
    title: typed ?? stored,
    change: (title: string) => {
      if (typed === null) naming.goOn(stored);
      setTyped(title);
      saver.change(title);
    },
    /** Forgets the typed title. */
    reset: () => setTyped(null),
    saver,
  };
}
