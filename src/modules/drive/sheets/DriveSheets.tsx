import { sayAloud } from '@/platform/aloud/sayAloud';
import type { DriveNode } from '@/shared/drive';

import { useDriveStore } from '../drive.store';
import { ShareModal } from '../sharing/ShareModal';
import { MoveModal } from './MoveModal';
import { NameModal } from './NameModal';
import { VersionsModal } from './VersionsModal';

export type OpenSheet = { name: 'new folder' } | { name: 'rename' | 'move' | 'share' | 'versions'; node: DriveNode };

type Props = {
  sheet: OpenSheet;
  onClose: () => void;
  /** Is told of a new folder. */
  onMade: (id: string) => void;
  /** Shows a change before the listing brings it (optimistic update). */
  onChange: (id: string, fields: Partial<DriveNode>) => void;
  /** Is called when something has changed that the listing shows. */
  onChanged: () => void;
};

/** The sheet that a page has opened. */
export function DriveSheets({ sheet, onClose, onMade, onChange, onChanged }: Props) {
  const createFolder = useDriveStore((s) => s.createFolder);
  const rename = useDriveStore((s) => s.rename);

  const submitFolder = async (name: string) => {
    onMade((await createFolder(name)).id);
    onClose();
    sayAloud('Created');
  };
  const submitName = (id: string, before: string) => async (name: string) => {
    await rename(id, name, before);
    onChange(id, { name });
    onClose();
    sayAloud('Renamed');
  };

  if (sheet.name === 'new folder')
    return (
      <NameModal
        title="New folder"
        initial=""
        submitLabel="Create"
        failure={['Could not create folder', 'A folder with that name may already exist.']}
        onClose={onClose}
        onSubmit={submitFolder}
      />
    );
  const { node } = sheet;
  if (sheet.name === 'rename')
    return (
      <NameModal
        title="Rename"
        initial={node.name}
        submitLabel="Save"
        failure={['Could not rename', 'That name may already be in use here.']}
        onClose={onClose}
        onSubmit={submitName(node.id, node.name)}
      />
    );
  if (sheet.name === 'move')
    return <MoveModal node={node} onClose={onClose} onDone={(parentId) => onChange(node.id, { parentId })} />;
  if (sheet.name === 'share') return <ShareModal node={node} onClose={onClose} onChanged={onChanged} />;
  return <VersionsModal node={node} onClose={onClose} onChanged={onChanged} />;
}
