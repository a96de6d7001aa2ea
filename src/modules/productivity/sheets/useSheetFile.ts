import { useState } from 'react';
import { useStore } from 'zustand';

import { apiClient } from '@/api/client';
import type { UpdateSpreadsheet } from '@/shared/requests';
import type { Spreadsheet, Workbook } from '@/shared/sheets';
import { isReadOnly } from '@/shared/suiteFiles';
import { ensureWorkbook } from '@/shared/workbook';

import { useRenewal } from '../renewing';
import { createSaver, isSafe } from '../saving';
import { merge, writeTogether } from '../together';
import { useFileTitle } from '../useFileTitle';
import { useSaving } from '../useSaving';
import { createEditing, isTyping } from './editing';

const workbookOf = ({ workbook, title }: Spreadsheet) => ensureWorkbook(workbook, title);

/** An open spreadsheet: its workbook and title as they are changed here, and how far they are saved. */
export function useSheetFile(file: Spreadsheet, show: (file: Spreadsheet) => void) {
  const update = (change: UpdateSpreadsheet) => apiClient.updateSheet(file.id, change);
  const [together] = useState(() =>
    writeTogether(file, {
      contentOf: workbookOf,
      send: (workbook: Workbook, basis) => update({ workbook, ...basis }),
      merge,
    }),
  );
  const title = useFileTitle(file.title, 'Untitled spreadsheet', async (text) => show(await update({ title: text })));
  const [content] = useState(() => createSaver(async (workbook: Workbook) => show(await together.save(workbook)), 900));
  const [editing] = useState(() => createEditing(workbookOf(file), content.change));
  const [savers] = useState([content, title.saver]);
  const typing = useStore(editing.store, isTyping);
  const { status, save } = useSaving(savers, {
    isTyping: typing,
    collect: async () => editing.commit(),
  });
  useRenewal(file, isSafe(status), (next) => {
    together.goOn(workbookOf(next), next.updatedAt);
    editing.renew(workbookOf(next));
  });
  return {
    file,
    show,
    title,
    editing,
    status,
    save,
    readOnly: isReadOnly(file),
    /** Saves the workbook even where nothing has changed, for somebody who wants to be sure. */
    saveNow: async () => {
      editing.commit();
      content.change(editing.store.getState().workbook);
      await save();
    },
    /** Goes on with another state of the file, such as an earlier version. */
    replace: (next: Spreadsheet) => {
      show(next);
      title.reset();
      together.goOn(workbookOf(next), next.updatedAt);
      editing.show(workbookOf(next));
    },
  };
}
export type SheetFile = ReturnType<typeof useSheetFile>;
