import { ActivityIndicator } from 'react-native';

import { GOLD } from '@/theme/palettes';
import { ErrorBox } from '@/ui/ErrorBox';

/** A spinner or an error in the place of a contact that has not loaded. */
export const Waiting = ({ error, onRetry }: { error: string | null; onRetry: () => void }) =>
  error ? (
    <ErrorBox text={error} retry="Try again" onRetry={onRetry} />
  ) : (
    <ActivityIndicator size="large" color={GOLD} style={{ flex: 1 }} />
  );
