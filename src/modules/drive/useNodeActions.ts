import type { DriveNode } from '@/shared/drive';

import { confirmDeleteForever, confirmTrash, copyNode, downloadNode, restoreNode } from './actions';
import type { useFileDetails } from './details/useFileDetails';
import { useDriveStore } from './drive.store';
import { isFolder } from './format';
import type { OpenSheet } from './sheets/DriveSheets';
import { useOpenInEditor } from './useOpenInEditor';

type Page = {
  inTrash: boolean;
  details: ReturnType<typeof useFileDetails>;
  /** Shows a change before the listing brings it (optimistic update). */
  onChange: (id: string, fields: Partial<DriveNode>) => void;
  onFolder: (id: string, name: string) => void;
  onSheet: (sheet: OpenSheet) => void;
};

/** Everything that people do with a file or folder of a page. */
export function useNodeActions({ inTrash, details, onChange, onFolder, onSheet }: Page) {
  const star = useDriveStore((s) => s.star);
  const edit = useOpenInEditor();
  const sheet = (name: 'rename' | 'move' | 'share' | 'versions') => (node: DriveNode) => onSheet({ name, node });
  return {
    open: (node: DriveNode) => (isFolder(node) && !inTrash ? onFolder(node.id, node.name) : details.open(node)),
    star: async ({ id, starred }: DriveNode) => {
      onChange(id, { starred: !starred });
      if (!(await star(id, !starred))) onChange(id, { starred });
    },
    edit,
    share: sheet('share'),
    rename: sheet('rename'),
    move: sheet('move'),
    versions: sheet('versions'),
    download: downloadNode,
    copy: copyNode,
    restore: async (node: DriveNode) => (await restoreNode(node)) && onChange(node.id, { trashed: false }),
    trash: async (node: DriveNode) => (await confirmTrash(node)) && details.forget(),
    deleteForever: async (node: DriveNode) => (await confirmDeleteForever(node)) && details.forget(),
  };
}

export type NodeActions = ReturnType<typeof useNodeActions>;
