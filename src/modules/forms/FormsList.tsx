import type { ComponentProps, ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { ListFrame } from '@/ui/lists/ListFrame';
import type { LoadState } from '@/ui/loading/useLoaded';
import { RefreshButton } from '@/ui/RefreshButton';

import { FormsChrome } from './kit';

type Props<Item> = Omit<ComponentProps<typeof FormsChrome>, 'head' | 'footer' | 'loaded' | 'fills'> & {
  loaded: LoadState;
  items: Item[];
  renderItem: (item: Item) => ReactElement;
  /** What stands in place of the rows where there are none. */
  empty: ReactNode;
  footer?: ReactNode;
  /** What stands above the rows and scrolls with them. */
  children: ReactNode;
};

/** The frame of a page whose responses may be thousands: only those in view are drawn. */
export function FormsList<Item extends { id: string }>(props: Props<Item>) {
  const { loaded, items, renderItem, empty, footer, children, ...frame } = props;
  const { refreshing = false, reload } = loaded;
  return (
    <FormsChrome {...frame} fills right={<RefreshButton refreshing={refreshing} onPress={() => void reload()} />}>
      <ListFrame
        loaded={loaded}
        items={items}
        header={<View style={styles.head}>{children}</View>}
        renderItem={(item) => <View style={styles.row}>{renderItem(item)}</View>}
        empty={<View style={styles.part}>{empty}</View>}
        footer={<View style={styles.part}>{footer}</View>}
      />
    </FormsChrome>
  );
}

const styles = StyleSheet.create({
  head: { gap: spacing.lg, padding: spacing.lg },
  part: { gap: spacing.lg, paddingHorizontal: spacing.lg, paddingBottom: spacing.lg },
  row: { paddingHorizontal: spacing.lg, paddingBottom: spacing.md },
});
