import { ActivityIndicator } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { ErrorBox } from '@/ui/ErrorBox';
import type { LoadState } from '@/ui/useLoaded';

/** Stands where something of the store is still on its way, or could not be read. */
export function Waiting({ error, reload }: LoadState) {
  const { accent } = useCalPalette();
  return error ? (
    <ErrorBox text={error} onRetry={() => void reload()} />
  ) : (
    <ActivityIndicator size="large" color={accent} />
  );
}
