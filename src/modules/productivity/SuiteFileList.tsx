import type { ReactElement } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';

import type { SuiteItem } from './suiteFiles';

type Props = {
  /** The files. Missing until the server has answered. */
  items?: SuiteItem[];
  loading: boolean;
  /** What the panel says when there are no files. */
  none: string;
  renderItem: (item: SuiteItem) => ReactElement;
};

/** The files in a panel, or what there is to say in their place. */
export function SuiteFileList({ items, loading, none, renderItem }: Props) {
  const styles = useStyles();
  if (loading) return <Text style={styles.status}>Loading files…</Text>;
  if (items?.length === 0) return <Text style={styles.status}>{none}</Text>;
  return items ? <View>{items.map(renderItem)}</View> : null;
}

const useStyles = paletteStyles((c) => ({ status: { ...typography.text, color: c.text2 } }));
