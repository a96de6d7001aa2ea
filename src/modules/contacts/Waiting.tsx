import { ActivityIndicator } from 'react-native';

import { GOLD } from '@/theme/palettes';
import { ErrorBox } from '@/ui/ErrorBox';

/** Stands in for a contact until it has come. */
export const Waiting = ({ error, onRetry }: { error: string | null; onRetry: () => void }) =>
  error ? (
    <ErrorBox text={error} retry="Try again" onRetry={onRetry} />
  ) : (
    <ActivityIndicator size="large" color={GOLD} style={{ flex: 1 }} />
  );
