/*
 * Builds the action sheet of an open document from what useDocFile hands over. The exports share
 * one path: `content` gets the page's last letters and reads the text from the store, `page` wraps
 * it as HTML, and the share helpers take the result. Saving a version and moving to trash first
 * wait for a save, since the server call after it carries only the document's id. Every entry runs
 * through useAction, which is given the alert title for a failure.
 */
import BookmarkPlus from 'lucide-react-native/icons/bookmark-plus';
import FileCode from 'lucide-react-native/icons/file-code';
import FileText from 'lucide-react-native/icons/file-text';
import FileType from 'lucide-react-native/icons/file-type';
import Save from 'lucide-react-native/icons/save';
import Star from 'lucide-react-native/icons/star';
import Trash2 from 'lucide-react-native/icons/trash-2';

import { apiClient } from '@/api/client';
import { safeFilename, wrapHtmlDocument } from '@/shared/basics/exports';
import { richDocToHtml, richDocToPlainText } from '@/shared/docExports';
import { alert } from '@/ui/dialogs/dialogs';
import { shareHtmlAsPdf, shareTextFile } from '@/ui/exportFile';
import { queryClient } from '@/ui/loading/queryClient';
import { useAction } from '@/ui/loading/useAction';

import type { ActionSheetItem } from '../ActionRow';
import type { DocFile } from './useDocFile';

const ERROR = { alert: 'Error' };
const NOT_EXPORTED = { alert: 'Export failed' };

/** What can be done with an open document as a whole. Exports hold what is on the screen, saved or not. */
export function useDocMenu(doc: DocFile, close: () => void): ActionSheetItem[] {
  const { file, show, title, writing, save, saveNow, leave, readOnly } = doc;
  const name = title.title;
  // `collect` rejects when the page stays silent, so an export then fails instead of sharing a
  // text without its last letters. The store is read after the wait, because the awaited update
  // puts the new content there.
  const content = async () => {
    await writing.collect();
    return writing.store.getState().content;
  };
  const page = async () => wrapHtmlDocument(name || 'Document', richDocToHtml(await content()));

  // Asks for the opposite of the star that is shown now, and hands the server's answer to `show`.
  const onStar = useAction(async () => show(await apiClient.starDoc(file.id, !file.starred)), undefined, ERROR);
  const onSave = useAction(saveNow, 'Could not save document.', ERROR);
  const onVersion = useAction(
    async () => {
      // If this throws, no version is made of an older text and nobody is told that one was
      // stored.
      await saveNow();
      await apiClient.saveDocVersion(file.id);
      // Not waited for: the version exists by now, and the alert need not wait until the list is
      // fetched again.
      void queryClient.invalidateQueries({ queryKey: ['productivity', 'doc versions', file.id] });
      alert('Version saved', 'A snapshot of the current document was stored.');
    },
    undefined,
    ERROR,
  );
  const onTrash = useAction(
    async () => {
      await save();
      await apiClient.trashDoc(file.id);
      // Comes last, so that a failed save or a refused move leaves the document open.
      leave(close);
    },
    undefined,
    ERROR,
  );
  const onPdf = useAction(
    async () => shareHtmlAsPdf(name || 'document', await page()),
    'Could not create PDF.',
    NOT_EXPORTED,
  );
  const onHtml = useAction(
    async () => shareTextFile(safeFilename(name || 'document', '.html'), await page(), 'text/html'),
    'Could not export HTML.',
    NOT_EXPORTED,
  );
  const onText = useAction(
    async () => {
      const text = `${name || 'Document'}\n\n${richDocToPlainText(await content())}`;
      await shareTextFile(safeFilename(name || 'document', '.txt'), text);
    },
    'Could not export text.',
    NOT_EXPORTED,
  );

  const changes: ActionSheetItem[] = [
    { id: 'save', label: 'Save', icon: Save, onPress: onSave.run },
    { id: 'version', label: 'Save named version', icon: BookmarkPlus, separatorAfter: true, onPress: onVersion.run },
  ];
  const trash: ActionSheetItem = {
    id: 'trash',
    label: 'Move to trash',
    icon: Trash2,
    destructive: true,
    separatorAfter: true,
    onPress: onTrash.run,
  };
  // Somebody who may only read a document of another person gets four entries: star, PDF, HTML and
  // plain text. The trash entry depends on ownership alone, not on `readOnly`.
  return [
    { id: 'star', label: file.starred ? 'Unstar' : 'Star', icon: Star, onPress: onStar.run },
    ...(readOnly ? [] : changes),
    ...(file.myPermission === 'owner' ? [trash] : []),
    { id: 'pdf', label: 'Export as PDF', icon: FileType, onPress: onPdf.run },
    { id: 'html', label: 'Export as HTML', icon: FileCode, onPress: onHtml.run },
    { id: 'txt', label: 'Export as plain text', icon: FileText, onPress: onText.run },
  ];
}
