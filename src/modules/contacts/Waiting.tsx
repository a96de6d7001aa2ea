import { ActivityIndicator } from 'react-native';

import { ErrorBox } from '@/ui/ErrorBox';

import { GOLD } from './kit';

/** Stands in for a contact until it has come. */
export const Waiting = ({ error, onRetry }: { error: string | null; onRetry: () => void }) =>
  error ? (
    <ErrorBox text={error} retry="Try again" onRetry={onRetry} />
  ) : (
    <ActivityIndicator size="large" color={GOLD} style={{ flex: 1 }} />
  );
