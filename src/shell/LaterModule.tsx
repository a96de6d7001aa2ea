import type { ComponentType } from 'react';

import { LoadingScreen } from '@/ui/LoadingScreen';
import { useLoaded } from '@/ui/useLoaded';

type Props = { title: string; load: () => Promise<{ default: ComponentType }> };

/** A module that loads when it is first opened. In a browser that takes the network. */
export function LaterModule({ title, load }: Props) {
  const failed = `Could not open ${title}.`;
  const { data: Navigator, error, reload } = useLoaded(['module', title], async () => (await load()).default, failed);
  return Navigator ? <Navigator /> : <LoadingScreen title={title} error={error && failed} onRetry={reload} />;
}
