import type { ReactElement } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { FirstOnes } from '@/ui/lists/ListFrame';

import type { SuiteItem } from './suiteFiles';

type Props = {
  /** The files. Missing until the server has answered. */
  items?: SuiteItem[];
  /** How many there are on the server. */
  total?: number;
  loading: boolean;
  /** What the panel says when there are no files. */
  none: string;
  /** The section of the apps that holds these files, where it is not their first one. */
  section?: string;
  renderItem: (item: SuiteItem) => ReactElement;
};

/** The files in a panel, or what there is to say in their place. */
export function SuiteFileList({ items, total = 0, loading, none, section, renderItem }: Props) {
  const styles = useStyles();
  if (loading) return <Text style={styles.status}>Loading files…</Text>;
  if (items?.length === 0) return <Text style={styles.status}>{none}</Text>;
  if (!items) return null;
  return (
    <View>
      {items.map(renderItem)}
      {total > items.length && (
        <FirstOnes
          count={items.length}
          total={total}
          others={`Searches in ${section ? `“${section}” of ` : ''}Docs, Sheets and Slides find the others.`}
        />
      )}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({ status: { ...typography.text, color: c.text2 } }));
