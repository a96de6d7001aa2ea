import { type NavigationProp, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

type Opened = { id?: string; duplicate?: boolean };

/** What an editor was opened for, as long as it is open: a record, a copy of one, or a new one. */
export function useOpened(): Opened {
  const { params = {} } = useRoute();
  return useState(params)[0];
}

/** Has the app go on with a record that an editor has made, when it begins there again, and not with another new one. */
export function useGoOnWith() {
  const { setParams } = useNavigation<NavigationProp<{ editor: Opened }, 'editor'>>();
  return (id: string) => setParams({ id, duplicate: undefined });
}
