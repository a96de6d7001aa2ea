import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';

import { apiClient } from '@/api/client';
import type { Document, RichDoc } from '@/shared/docs';
import type { UpdateDocument } from '@/shared/requests';
import { isReadOnly } from '@/shared/suiteFiles';

import { createSaver, isSafe } from '../saving';
import { useFileTitle } from '../useFileTitle';
import { useSaving } from '../useSaving';
import { createWriting } from './writing';

/** An open document: its text and title as they are written here, and how far they are saved. */
export function useDocFile(file: Document, show: (file: Document) => void, isUnsent: boolean) {
  const update = async (change: UpdateDocument) => show(await apiClient.updateDoc(file.id, change));
  const title = useFileTitle(file.title, 'Untitled document', (text) => update({ title: text }));
  const [content] = useState(() => createSaver((doc: RichDoc) => update({ content: doc }), 900));
  const [writing] = useState(() => createWriting(file, content.change));
  const [savers] = useState([content, title.saver]);
  const isTyping = useStore(writing.store, (s) => s.isTyping);
  const { status, save, leave } = useSaving(savers, { isTyping, collect: writing.collect, isUnsent });
  const readOnly = isReadOnly(file);
  useEffect(() => writing.setEditable(!readOnly), [writing, readOnly]);
  const isSaved = !isTyping && isSafe(status);
  const renew = useEffectEvent((next: Document) => writing.renew(next, isSaved));
  useEffect(() => renew(file), [file]);
  return {
    file,
    show,
    title,
    writing,
    status,
    save,
    leave,
    readOnly,
    /** Saves the text even where nothing has changed, for somebody who wants to be sure. */
    saveNow: async () => {
      await writing.collect();
      content.change(writing.store.getState().content);
      await save();
    },
    /** Goes on with another state of the file, such as an earlier version. */
    replace: (next: Document) => {
      show(next);
      title.reset();
      writing.open(next);
    },
  };
}
export type DocFile = ReturnType<typeof useDocFile>;
