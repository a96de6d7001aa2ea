import BookmarkPlus from 'lucide-react-native/icons/bookmark-plus';
import FileType from 'lucide-react-native/icons/file-type';
import Play from 'lucide-react-native/icons/play';
import Save from 'lucide-react-native/icons/save';

import { apiClient } from '@/api/client';
import { alert } from '@/ui/dialogs/dialogs';
import { shareHtmlAsPdf } from '@/ui/exportFile';
import { useAction } from '@/ui/loading/useAction';

import type { ActionSheetItem } from '../ActionRow';
import { deckToHtml } from './deck';
import type { SlideFile } from './useSlideFile';

const FAILED = { alert: 'Error' };

/** What can be done with an open presentation as a whole. */
export function useSlideMenu(
  { file, title: { title }, deck, change, save, readOnly }: SlideFile,
  onPresent: () => void,
) {
  const saveNow = async () => {
    change(deck); // "Save" saves also what has not changed.
    await save();
  };
  const onSave = useAction(saveNow, 'Could not save presentation.', FAILED);
  const onVersion = useAction(
    async () => {
      await saveNow();
      await apiClient.savePresentationVersion(file.id);
      alert('Version saved');
    },
    undefined,
    FAILED,
  );
  const onPdf = useAction(
    () => shareHtmlAsPdf(title || 'presentation', deckToHtml(title, deck), { landscape: true }),
    'Could not create PDF.',
    { alert: 'Export failed' },
  );
  const changes: ActionSheetItem[] = [
    { id: 'save', label: 'Save', icon: Save, separatorAfter: true, onPress: onSave.run },
    { id: 'version', label: 'Save named version', icon: BookmarkPlus, separatorAfter: true, onPress: onVersion.run },
  ];
  return [
    ...(readOnly ? [] : changes),
    { id: 'pdf', label: 'Export as PDF', icon: FileType, onPress: onPdf.run },
    { id: 'present', label: 'Present', icon: Play, onPress: onPresent },
  ];
}
