import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';

import type { ListPlace } from '@/ui/lists/LongList';
import { Screen } from '@/ui/page/Screen';

import { DrivePage } from './DrivePage';
import type { Layout } from './listing/fileGroup';
import type { DriveScreenProps } from './routes';
import { UploadCard } from './uploads/UploadCard';
import { useUploads } from './uploads/useUploads';
import { usePlace } from './usePlace';

/** The scroll position of the listing, for each step on the way back. */
const left = new WeakMap<object, ListPlace>();
const START = {};

/** Shows every place of Drive. The key has what belongs to one place begin anew with the next. */
export function DriveBrowserScreen({ route, navigation }: DriveScreenProps<'DriveBrowser'>) {
  const { params: step = START } = route;
  const place = usePlace(step);
  const uploads = useUploads(useIsFocused() && place.view === 'my');
  const [layout, setLayout] = useState<Layout>('grid');
  const goFolder = (id: string | null, label: string) => navigation.setParams({ path: '', label, folderId: id ?? '' });

  return (
    <Screen>
      <DrivePage
        key={`${place.view} ${place.folderId}`}
        place={place}
        layout={layout}
        onLayout={setLayout}
        onFolder={goFolder}
        onUpload={uploads.onUpload}
        startAt={left.get(step)}
        onLeave={(listing) => left.set(step, listing)}
      />
      <UploadCard {...uploads} />
    </Screen>
  );
}
