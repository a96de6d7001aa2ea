import { useRoute } from '@react-navigation/native';
import type { ComponentType } from 'react';

import { useLoaded } from '@/ui/loading/useLoaded';

import { Page } from './Page';

type Props<Given> = { title: string; load: () => Promise<{ default: ComponentType<Given> }>; props: Given };

/** A screen, or a whole module, whose code loads when it is first opened. In a browser that takes the network. */
export function LaterScreen<Given extends object>({ title, load, props }: Props<Given>) {
  const failed = `Could not open ${title}.`;
  const { name } = useRoute();
  const code = useLoaded(['suite', 'code', name], async () => (await load()).default, failed);
  const Screen = code.data;
  return Screen ? <Screen {...props} /> : <Page title={title} loaded={{ ...code, error: code.error && failed }} />;
}
