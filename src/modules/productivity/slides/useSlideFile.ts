import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { UpdatePresentation } from '@/shared/requests';
import type { Presentation, SlideDeck } from '@/shared/slides';
import { isReadOnly } from '@/shared/suiteFiles';

import { useRenewal } from '../renewing';
import { createSaver, isSafe } from '../saving';
import { merge, writeTogether } from '../together';
import { useFileTitle } from '../useFileTitle';
import { useSaving } from '../useSaving';
import { normalizeDeck } from './deck';

const deckOf = ({ deck, title }: Presentation) => normalizeDeck(deck, title);

/** An open presentation: its deck and title as they are changed here, and how far they are saved. */
export function useSlideFile(file: Presentation, show: (file: Presentation) => void) {
  const update = (change: UpdatePresentation) => apiClient.updatePresentation(file.id, change);
  const [together] = useState(() =>
    writeTogether(file, {
      contentOf: deckOf,
      send: (deck: SlideDeck, basis) => update({ deck, ...basis }),
      merge,
    }),
  );
  const title = useFileTitle(file.title, 'Untitled presentation', async (text) => show(await update({ title: text })), {
    staysBlank: true,
  });
  const [content] = useState(() => createSaver(async (deck: SlideDeck) => show(await together.save(deck)), 0));
  const [savers] = useState([content, title.saver]);
  const { status, save } = useSaving(savers);
  const [deck, setDeck] = useState(() => deckOf(file));
  useRenewal(file, isSafe(status), (next) => {
    together.goOn(deckOf(next), next.updatedAt);
    setDeck(deckOf(next));
  });
  return {
    file,
    title,
    deck,
    status,
    save,
    readOnly: isReadOnly(file),
    change: (next: SlideDeck) => {
      setDeck(next);
      content.change(next);
    },
  };
}
export type SlideFile = ReturnType<typeof useSlideFile>;
