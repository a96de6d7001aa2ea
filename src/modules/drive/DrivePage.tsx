import { useState } from 'react';
import { View } from 'react-native';

import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';
import { useHasModule } from '@/session/useHasModule';
import type { DriveNode } from '@/shared/drive';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';
import { DetailsButton } from '@/ui/DetailsButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { type ListPlace, LongList } from '@/ui/lists/LongList';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useToday } from '@/ui/loading/useToday';
import { Covered } from '@/ui/page/Covered';
import { InView } from '@/ui/page/InView';
import { RefreshButton } from '@/ui/RefreshButton';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import { confirmEmptyTrash } from './actions';
import { DriveTopBar } from './DriveTopBar';
import { FileDetails } from './details/FileDetails';
import { useFileDetails } from './details/useFileDetails';
import { useDriveStore } from './drive.store';
import { mayChange } from './format';
import { PlaceHead } from './head/PlaceHead';
import { useDriveSearch } from './head/useDriveSearch';
import type { Layout } from './listing/fileGroup';
import { listingRows } from './listing/listing';
import { uploadRows } from './listing/uploadRows';
import { useQuickAccess } from './listing/useQuickAccess';
import { DriveSheets, type OpenSheet } from './sheets/DriveSheets';
import { useNodeActions } from './useNodeActions';
import type { DrivePlace } from './usePlace';

type Props = {
  place: DrivePlace;
  layout: Layout;
  onLayout: (layout: Layout) => void;
  onFolder: (id: string | null, label: string) => void;
  onUpload: () => void;
  /** The scroll position at which the person left this place, if they come back to it. */
  startAt?: ListPlace;
  onLeave: (place: ListPlace) => void;
};

/** One place of Drive: what it holds, and the details of a file over it. */
export function DrivePage({ place, layout, onLayout, onFolder, onUpload, startAt, onLeave }: Props) {
  const { view, folderId, page, nodes, files } = place;
  const { accent } = useCalPalette();
  const today = useToday();
  const userId = useAuthStore((s) => s.user?.id);
  const error = useDriveStore((s) => s.error);
  const refreshing = useDriveStore((s) => s.refreshing);
  const refresh = useDriveStore((s) => s.refresh);
  const load = useDriveStore((s) => s.load);

  const hasDocs = useHasModule('productivity');
  const search = useDriveSearch();
  const { quick, ...recent } = useQuickAccess(view === 'my' && !folderId && !search.text.trim(), nodes);
  const waiting = place.waiting || recent.waiting;
  const details = useFileDetails([...nodes, ...quick], files[0] ?? quick[0]);
  const [sheet, setSheet] = useState<OpenSheet | null>(null);
  // A new folder comes into view, however far down its name puts it.
  const [newFolder, setNewFolder] = useState<string>();
  const askFolder = async () => (folderId ? apiClient.getDriveNode(folderId) : null);
  // Until the next listing comes, the store holds the one in which the folder was tapped.
  const [known] = useState(useDriveStore((s) => s.nodes.find(({ id }) => id === folderId)));
  const folder = useLoaded(['drive', 'folder', folderId], askFolder, '', { known });
  useSystemBack(details.isOpen, details.close);

  const change = (id: string, fields: Partial<DriveNode>) => {
    recent.change(id, fields);
    details.change(id, fields);
  };
  /** Loads the listing again, in one of two ways, and all else that the page shows. */
  const askAnew = (askListing: () => Promise<void>) => {
    void askListing();
    recent.reload();
    if (folderId) void folder.reload();
  };
  const reload = () => askAnew(() => load({ silent: true }));
  const onRefresh = () => askAnew(refresh);
  const act = useNodeActions({ inTrash: view === 'trash', details, onChange: change, onFolder, onSheet: setSheet });

  const { searching, found } = search;
  if (searching && newFolder) setNewFolder(undefined); // After a search, the listing stays where it begins.
  const listing = { ...place, layout, searching, found, quick, userId, act, selectedId: details.node?.id, today };
  const rows = [
    ...listingRows({ ...listing, onBackToDrive: () => onFolder(null, 'My Drive') }),
    ...(view === 'my' && !searching
      ? uploadRows(files, folderId ? page : undefined, hasDocs, mayChange(folder.data) ? onUpload : undefined)
      : []),
  ];

  return (
    <>
      <DriveTopBar page={page}>
        {(folderId || details.canOpen) && (
          <DetailsButton
            label="File details"
            testID="drive-details-toggle"
            open={details.isOpen}
            onPress={details.toggle}
          />
        )}
        <RefreshButton refreshing={refreshing} onPress={onRefresh} />
      </DriveTopBar>
      {error && (
        <View style={{ paddingHorizontal: spacing.lg, paddingVertical: spacing.sm }}>
          <ErrorLine text={error} />
        </View>
      )}
      <View
        role={details.isOpen ? 'group' : undefined}
        aria-label={details.isOpen ? details.node?.name : undefined}
        style={{ flex: 1 }}
      >
        <Covered covered={details.isOpen} style={{ flex: 1 }}>
          <LongList
            items={waiting || !place.known ? [] : rows}
            renderItem={({ id, element, above }, index) => (
              <View style={{ paddingTop: index === 0 ? 18 : above, paddingHorizontal: spacing.lg }}>
                {id === newFolder ? <InView>{element}</InView> : element}
              </View>
            )}
            openRow={newFolder}
            header={
              <PlaceHead
                {...{ place, waiting, search, layout, onLayout, onFolder, onUpload }}
                isNew={!startAt}
                folder={folder.data}
                onShare={act.share}
                onNewFolder={() => setSheet({ name: 'new folder' })}
                onEmptyTrash={confirmEmptyTrash}
              />
            }
            endSpace={5 * spacing.xl}
            color={accent}
            refreshing={refreshing}
            onRefresh={onRefresh}
            startAt={startAt}
            onLeave={onLeave}
          />
        </Covered>
        {details.isOpen && details.node && (
          <FileDetails {...place} node={details.node} userId={userId} act={act} onChanged={reload} />
        )}
      </View>
      {sheet && (
        <DriveSheets
          sheet={sheet}
          onClose={() => setSheet(null)}
          onMade={setNewFolder}
          onChange={change}
          onChanged={reload}
        />
      )}
    </>
  );
}
