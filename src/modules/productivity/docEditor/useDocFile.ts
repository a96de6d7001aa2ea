import { useEffect, useState } from 'react';
import { useStore } from 'zustand';

import { apiClient } from '@/api/client';
import type { Document, RichDoc } from '@/shared/docs';
import type { UpdateDocument } from '@/shared/requests';
import { isReadOnly } from '@/shared/suiteFiles';

import { createSaver, isSafe } from '../saving';
import { mergeDocs, writeTogether } from '../together';
import { useFileTitle } from '../useFileTitle';
import { useSaving } from '../useSaving';
import { contentOf, createWriting } from './writing';

/** An open document: its text and title as they are written here, and how far they are saved. */
export function useDocFile(file: Document, show: (file: Document) => void, isUnsent: boolean) {
  const update = (change: UpdateDocument) => apiClient.updateDoc(file.id, change);
  const [together] = useState(() =>
    writeTogether(file, {
      contentOf,
      send: (content: RichDoc, basis) => update({ content, ...basis }),
      merge: mergeDocs,
    }),
  );
  const title = useFileTitle(file.title, 'Untitled document', async (text) => show(await update({ title: text })));
  const [content] = useState(() => createSaver(async (doc: RichDoc) => show(await together.save(doc)), 900));
  const [writing] = useState(() => createWriting(file, content.change, together.goOn));
  const [savers] = useState([content, title.saver]);
  const isTyping = useStore(writing.store, (s) => s.isTyping);
  const { status, save, leave } = useSaving(savers, { isTyping, collect: writing.collect, isUnsent });
  const readOnly = isReadOnly(file);
  useEffect(() => writing.setEditable(!readOnly), [writing, readOnly]);
  const isSaved = isSafe(status);
  useEffect(() => writing.renew(file, isSaved), [writing, file, isSaved]);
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
