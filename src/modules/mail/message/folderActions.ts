import Archive from 'lucide-react-native/icons/archive';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import Trash2 from 'lucide-react-native/icons/trash-2';

import type { MailFolder } from '@/shared/mail';
import type { IconShape } from '@/ui/Icon';

type FolderAction = {
  label: string;
  icon: IconShape;
  /** The folder to which the message goes. Without one it is deleted for good. */
  to?: MailFolder;
};

const ARCHIVE: FolderAction = { label: 'Archive', icon: Archive, to: 'archive' };
const REPORT: FolderAction = { label: 'Report spam', icon: ShieldAlert, to: 'spam' };
const RESCUE: FolderAction = { label: 'Not spam', icon: ShieldCheck, to: 'inbox' };
const DELETE: FolderAction = { label: 'Delete', icon: Trash2, to: 'trash' };
const PURGE: FolderAction = { label: 'Delete forever', icon: Trash2 };

/** What can be done with a message that was opened from a folder. */
export const FOLDER_ACTIONS: Record<MailFolder, FolderAction[]> = {
  inbox: [ARCHIVE, REPORT, DELETE],
  starred: [ARCHIVE, REPORT, DELETE],
  sent: [ARCHIVE, DELETE],
  drafts: [ARCHIVE, DELETE],
  outbox: [ARCHIVE, DELETE],
  archive: [DELETE],
  spam: [ARCHIVE, RESCUE, DELETE],
  trash: [PURGE],
};
