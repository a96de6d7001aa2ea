import BookmarkPlus from 'lucide-react-native/icons/bookmark-plus';
import Braces from 'lucide-react-native/icons/braces';
import FileSpreadsheet from 'lucide-react-native/icons/file-spreadsheet';
import FileType from 'lucide-react-native/icons/file-type';
import History from 'lucide-react-native/icons/history';
import Save from 'lucide-react-native/icons/save';
import Share2 from 'lucide-react-native/icons/share-2';

import { apiClient } from '@/api/client';
import { safeFilename } from '@/shared/basics/exports';
import { alert } from '@/ui/dialogs/dialogs';
import { shareHtmlAsPdf, shareTextFile } from '@/ui/exportFile';
import { useAction } from '@/ui/loading/useAction';

import type { ActionSheetItem } from '../ActionRow';
import { workbookSheetToCsv, workbookToCsv, workbookToHtml } from './exports';
import type { SheetFile } from './useSheetFile';

const FAILED = { alert: 'Export failed' };

/** What can be done with an open spreadsheet as a whole. Exports hold what is on the screen, saved or not. */
export function useSheetMenu({ file, title: { title }, editing, save, saveNow, readOnly }: SheetFile, open: Openers) {
  const onScreen = () => {
    editing.commit();
    return editing.store.getState();
  };
  const shareCsv = (name: string, text: string) => shareTextFile(safeFilename(name, '.csv'), text, 'text/csv');

  const onSave = useAction(saveNow, 'Could not save spreadsheet.', { alert: 'Error' });
  const onVersion = useAction(
    async () => {
      await save();
      await apiClient.saveSheetVersion(file.id);
      alert('Version saved', 'A snapshot of the current workbook was stored.');
    },
    undefined,
    { alert: 'Error' },
  );
  const onPdf = useAction(
    async () => {
      const page = await workbookToHtml(title || 'Spreadsheet', onScreen().workbook);
      await shareHtmlAsPdf(title || 'spreadsheet', page, { landscape: true });
    },
    'Could not create PDF.',
    FAILED,
  );
  const onCsv = useAction(
    async () => {
      const { workbook, sheetId } = onScreen();
      await shareCsv(workbook.sheets[sheetId]?.name || title || 'sheet', workbookSheetToCsv(workbook, sheetId));
    },
    'Could not export CSV.',
    FAILED,
  );
  const onAllCsv = useAction(
    () => shareCsv(title || 'workbook', workbookToCsv(onScreen().workbook)),
    'Could not export CSV.',
    FAILED,
  );
  const onJson = useAction(
    () => {
      const text = JSON.stringify(onScreen().workbook, null, 2);
      return shareTextFile(safeFilename(title || 'workbook', '.qv-sheet.json'), text, 'application/json');
    },
    'Could not export JSON.',
    FAILED,
  );

  const changes: ActionSheetItem[] = [
    { id: 'save', label: 'Save', icon: Save, separatorAfter: true, onPress: onSave.run },
    { id: 'version', label: 'Save named version', icon: BookmarkPlus, separatorAfter: true, onPress: onVersion.run },
  ];
  return [
    ...(readOnly ? [] : changes),
    { id: 'pdf', label: 'Export as PDF', icon: FileType, onPress: onPdf.run },
    { id: 'csv', label: 'Export sheet as CSV', icon: FileSpreadsheet, onPress: onCsv.run },
    { id: 'csv-all', label: 'Export all sheets as CSV', icon: FileSpreadsheet, onPress: onAllCsv.run },
    { id: 'json', label: 'Export workbook JSON', icon: Braces, separatorAfter: true, onPress: onJson.run },
    { id: 'history', label: 'Version history', icon: History, onPress: open.versions },
    ...(readOnly ? [] : [{ id: 'share', label: 'Share', icon: Share2, onPress: open.sharing }]),
  ];
}
type Openers = { versions: () => void; sharing: () => void };
