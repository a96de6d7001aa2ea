import { ErrorBox } from '@/ui/ErrorBox';
import type { LoadState } from '@/ui/loading/useLoaded';

/** Why a part of the page could not be loaded. */
export const LoadFailure = ({ loaded }: { loaded: LoadState }) =>
  loaded.error ? <ErrorBox text={loaded.error} retry="Try again" onRetry={() => void loaded.reload()} /> : null;
