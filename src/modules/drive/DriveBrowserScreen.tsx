import { CommonActions, type NavigationState, useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { Screen } from '@/ui/Screen';

import { DrivePage } from './DrivePage';
import type { Layout } from './listing';
import type { DriveScreenProps } from './routes';
import { UploadCard } from './UploadCard';
import { usePlace } from './usePlace';
import { useUploads } from './useUploads';

/** Whoever comes from another module goes back to it. */
const forgetPlaces = (state: NavigationState) => CommonActions.reset({ ...state, history: undefined });

/** Shows every place of Drive. What belongs to one place alone begins anew with the next. */
export function DriveBrowserScreen({ route, navigation }: DriveScreenProps<'DriveBrowser'>) {
  const place = usePlace(route.params);
  const uploads = useUploads();
  const [layout, setLayout] = useState<Layout>('grid');
  useFocusEffect(useCallback(() => navigation.dispatch(forgetPlaces), [navigation]));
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
      />
      <UploadCard {...uploads} />
    </Screen>
  );
}
