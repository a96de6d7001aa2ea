import { ErrorBox } from '@/ui/ErrorBox';
import type { LoadState } from '@/ui/loading/useLoaded';

/** Says that something is missing on the screen, until it is there. */
export const LoadFailure = ({ of: { data, error, reload } }: { of: LoadState & { data?: unknown } }) =>
  error && !data ? <ErrorBox text={error} retry="Retry" onRetry={() => void reload()} /> : null;
