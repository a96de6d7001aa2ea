import { ActivityIndicator } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { ErrorBox } from '@/ui/ErrorBox';
import type { LoadState } from '@/ui/loading/useLoaded';

/** A spinner or an error in the place of something that has not loaded. */
export function Waiting({ error, reload }: LoadState) {
  const { accent } = useCalPalette();
  return error ? (
    <ErrorBox text={error} onRetry={() => void reload()} />
  ) : (
    <ActivityIndicator size="large" color={accent} />
  );
}
