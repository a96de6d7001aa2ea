import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { UpdatePresentation } from '@/shared/requests';
import type { Presentation, SlideDeck } from '@/shared/slides';
import { isReadOnly } from '@/shared/suiteFiles';

import { useRenewal } from '../renewing';
import { createSaver, isSafe } from '../saving';
import { useFileTitle } from '../useFileTitle';
import { useSaving } from '../useSaving';
import { normalizeDeck } from './deck';

/** An open presentation: its deck and title as they are changed here, and how far they are saved. */
export function useSlideFile(file: Presentation, show: (file: Presentation) => void) {
  const update = async (change: UpdatePresentation) => show(await apiClient.updatePresentation(file.id, change));
  const title = useFileTitle(file.title, 'Untitled presentation', (text) => update({ title: text }), {
    staysBlank: true,
  });
  const [content] = useState(() => createSaver((deck: SlideDeck) => update({ deck }), 0));
  const [savers] = useState([content, title.saver]);
  const { status, save } = useSaving(savers);
  const [deck, setDeck] = useState(() => normalizeDeck(file.deck, file.title));
  useRenewal(file, isSafe(status), (next) => setDeck(normalizeDeck(next.deck, next.title)));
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
