import { getApiErrorMessage } from '@/api/errors';
import type { DriveNode } from '@/shared/drive';
import { alert } from '@/ui/dialogs';

import { useDriveStore } from '../drive.store';
import { ShareModal } from '../sharing/ShareModal';
import { MoveModal } from './MoveModal';
import { NameModal } from './NameModal';
import { VersionsModal } from './VersionsModal';

export type OpenSheet = { name: 'new folder' } | { name: 'rename' | 'move' | 'share' | 'versions'; node: DriveNode };

type Props = {
  sheet: OpenSheet;
  onClose: () => void;
  /** Shows a change before the listing brings it. */
  onChange: (id: string, fields: Partial<DriveNode>) => void;
  /** Something has changed that the listing shows. */
  onChanged: () => void;
};

/** The sheet that a page has opened. */
export function DriveSheets({ sheet, onClose, onChange, onChanged }: Props) {
  const createFolder = useDriveStore((s) => s.createFolder);
  const rename = useDriveStore((s) => s.rename);

  const submitFolder = async (name: string) => {
    try {
      await createFolder(name);
      onClose();
    } catch (failure) {
      alert('Could not create folder', getApiErrorMessage(failure, 'A folder with that name may already exist.'));
    }
  };
  const submitName = (id: string) => async (name: string) => {
    try {
      await rename(id, name);
      onChange(id, { name });
      onClose();
    } catch (failure) {
      alert('Could not rename', getApiErrorMessage(failure, 'That name may already be in use here.'));
    }
  };

  if (sheet.name === 'new folder')
    return <NameModal title="New folder" initial="" submitLabel="Create" onClose={onClose} onSubmit={submitFolder} />;
  const { node } = sheet;
  if (sheet.name === 'rename')
    return (
      <NameModal
        title="Rename"
        initial={node.name}
        submitLabel="Save"
        onClose={onClose}
        onSubmit={submitName(node.id)}
      />
    );
  if (sheet.name === 'move')
    return <MoveModal node={node} onClose={onClose} onDone={(parentId) => onChange(node.id, { parentId })} />;
  if (sheet.name === 'share') return <ShareModal node={node} onClose={onClose} onChanged={onChanged} />;
  return <VersionsModal node={node} onClose={onClose} onChanged={onChanged} />;
}
