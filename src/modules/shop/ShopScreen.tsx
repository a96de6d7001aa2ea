import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ShopStore } from '@/shared/shop';
import { spacing } from '@/theme/tokens';
import { Page } from '@/ui/page/Page';
import { useTopOnFocus } from '@/ui/page/useTopOnFocus';
import { RefreshButton } from '@/ui/RefreshButton';

import { NO_STORE, NOT_ASSIGNED, notAssigned } from './format';
import { Note } from './kit';
import { useShopStore } from './useShopStore';

type Props = {
  page: string;
  showBack?: boolean;
  /** Whether the content is a list that scrolls by itself. It goes when the store cannot be read again. */
  fills?: boolean;
  /** What stands below the news that there is no store. It may begin with the organisation's country. */
  missing?: (country?: string | null) => ReactNode;
  /** The content for people who run the store. It may scroll the page to one of its parts. */
  children: (store: ShopStore, moveTo: (top: number) => void) => ReactNode;
};

/** The frame of the store's screens. They have something to show only for people who run a store. */
export function ShopScreen({ page, showBack, fills, missing, children }: Props) {
  const { store, country, error, ...loaded } = useShopStore();
  const view = useTopOnFocus(store?.id ?? 'empty');
  // The parts begin below the page's margin, and some of it stays above the one that is looked for.
  const moveTo = (top: number) => view.current?.scrollTo({ y: top + spacing.lg - spacing.sm });
  const isClosed = notAssigned(error);
  const isHidden = isClosed || (error !== null && fills);
  const isList = fills && Boolean(store) && !isHidden;
  return (
    <Page
      module="Marketplace"
      title={page}
      menuLabel="Marketplace menu"
      lead={showBack ? 'both' : 'menu'}
      loaded={{ ...loaded, error: isClosed ? null : error }}
      fills={isList}
      right={isList && <RefreshButton refreshing={loaded.refreshing} onPress={loaded.reload} />}
      scroller={view}
    >
      {isClosed && <Note text={NOT_ASSIGNED} />}
      {store === null && !error && (
        <>
          <Note text={NO_STORE} />
          {missing?.(country)}
        </>
      )}
      {store && (
        <View style={[fills ? styles.fills : styles.content, isHidden && styles.hidden]}>
          {children(store, moveTo)}
        </View>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  fills: { flex: 1 },
  content: { gap: spacing.lg },
  // Text that somebody is typing waits until the store is theirs again.
  hidden: { display: 'none' },
});
