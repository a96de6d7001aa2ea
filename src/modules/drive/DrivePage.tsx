import { useState } from 'react';
import { View } from 'react-native';

import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';
import type { DriveNode } from '@/shared/drive';
import { spacing } from '@/theme/tokens';
import { DetailsButton } from '@/ui/DetailsButton';
import { LongList } from '@/ui/LongList';
import { RefreshButton } from '@/ui/RefreshButton';
import { useLoaded } from '@/ui/useLoaded';

import { confirmDeleteForever, confirmEmptyTrash, confirmTrash, copyNode, downloadNode, restoreNode } from './actions';
import { DriveSheets, type OpenSheet } from './DriveSheets';
import { DriveTopBar } from './DriveTopBar';
import { useDriveStore } from './drive.store';
import { FileDetails } from './FileDetails';
import { isFolder } from './format';
import { type Layout, listingRows } from './listing';
import { PlaceHead } from './PlaceHead';
import { uploadRows } from './uploadRows';
import { useDriveSearch } from './useDriveSearch';
import { useFileDetails } from './useFileDetails';
import { useOpenInEditor } from './useOpenInEditor';
import type { Place } from './usePlace';
import { useQuickAccess } from './useQuickAccess';

type Props = {
  place: Place;
  layout: Layout;
  onLayout: (layout: Layout) => void;
  onFolder: (id: string | null, label: string) => void;
  onUpload: () => void;
};

/** One place of Drive: what it holds, and the details of a file over it. */
export function DrivePage({ place, layout, onLayout, onFolder, onUpload }: Props) {
  const { view, folderId, page, nodes, crumbs, folders, files } = place;
  const userId = useAuthStore((s) => s.user?.id);
  const refreshing = useDriveStore((s) => s.refreshing);
  const refresh = useDriveStore((s) => s.refresh);
  const load = useDriveStore((s) => s.load);
  const star = useDriveStore((s) => s.star);

  const search = useDriveSearch();
  const { quick, ...recent } = useQuickAccess(view === 'my' && !folderId && !search.text.trim(), nodes);
  const details = useFileDetails([...nodes, ...quick]);
  const askFolder = async () => (folderId ? apiClient.getDriveNode(folderId) : null);
  const { data: folder, reload: reloadFolder } = useLoaded(['drive folder', folderId], askFolder, '');
  const [sheet, setSheet] = useState<OpenSheet | null>(null);
  const openInEditor = useOpenInEditor();

  const waiting = place.waiting || recent.waiting;
  const reload = () => {
    void load({ silent: true });
    if (folderId) void reloadFolder();
  };
  const change = (id: string, fields: Partial<DriveNode>) => {
    recent.change(id, fields);
    details.change(id, fields);
  };
  const toggleStar = ({ id, starred }: DriveNode) => {
    change(id, { starred: !starred });
    void star(id, !starred);
  };
  const openNode = (node: DriveNode) =>
    isFolder(node) && view !== 'trash' ? onFolder(node.id, node.name) : details.open(node);
  const deleteForever = async (node: DriveNode) => (await confirmDeleteForever(node)) && details.forget();
  const newFolder = () => setSheet({ name: 'new folder' });
  const share = (node: DriveNode) => setSheet({ name: 'share', node });

  const { node } = details;
  const isFileChosen = node !== null && !isFolder(node);
  const toggleDetails = () => {
    const first = isFileChosen ? node : (files[0] ?? quick[0]);
    if (details.isOpen) details.close();
    else if (first) details.open(first);
  };

  const rows = listingRows({
    ...{ view, layout, searching: search.searching, folders, files, nodes, quick, page, userId },
    selectedId: node?.id,
    onOpen: openNode,
    onStar: toggleStar,
    onShare: share,
    onDownload: downloadNode,
    onRestore: restoreNode,
    onDelete: deleteForever,
    onBackToDrive: () => onFolder(null, 'My Drive'),
  });
  const isPlain = view === 'my' && !search.searching;

  return (
    <>
      <DriveTopBar page={page}>
        {(details.isOpen || folderId || isFileChosen) && (
          <DetailsButton
            label="File details"
            testID="drive-details-toggle"
            open={details.isOpen}
            onPress={toggleDetails}
          />
        )}
        <RefreshButton onPress={refresh} />
      </DriveTopBar>
      <View style={{ flex: 1 }}>
        <View aria-hidden={details.isOpen} style={{ flex: 1 }}>
          <LongList
            items={
              waiting ? [] : [...rows, ...(isPlain ? uploadRows(files, folderId ? page : undefined, onUpload) : [])]
            }
            renderItem={({ element, above }) => (
              <View style={{ paddingTop: above, paddingHorizontal: spacing.lg }}>{element}</View>
            )}
            header={
              <PlaceHead
                {...{ place, waiting, search, layout, onLayout, folder, onFolder, onUpload }}
                onShare={share}
                onNewFolder={newFolder}
                onEmptyTrash={confirmEmptyTrash}
              />
            }
            endSpace={spacing.xxxl}
            refreshing={refreshing}
            onRefresh={refresh}
          />
        </View>
        {details.isOpen && node && (
          <FileDetails
            {...{ node, view, crumbs, userId }}
            onStar={() => toggleStar(node)}
            onOpen={() => openInEditor(node)}
            onDownload={() => downloadNode(node)}
            onCopy={() => copyNode(node)}
            onRename={() => setSheet({ name: 'rename', node })}
            onMove={() => setSheet({ name: 'move', node })}
            onTrash={async () => (await confirmTrash(node)) && details.forget()}
            onVersions={() => setSheet({ name: 'versions', node })}
            onRestore={() => restoreNode(node)}
            onDelete={() => deleteForever(node)}
            onChanged={reload}
          />
        )}
      </View>
      {sheet && (
        <DriveSheets
          sheet={sheet}
          onClose={() => setSheet(null)}
          onRenamed={(id, name) => change(id, { name })}
          onChanged={reload}
        />
      )}
    </>
  );
}
