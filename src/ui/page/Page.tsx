import type { ReactElement, ReactNode, Ref } from 'react';
import {
  ActivityIndicator,
  KeyboardAvoidingView,
  RefreshControl,
  type ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { ErrorBox } from '@/ui/ErrorBox';
import { ErrorLine } from '@/ui/ErrorLine';
import { LongList, type LongListProps } from '@/ui/lists/LongList';
import type { LoadState } from '@/ui/loading/useLoaded';
import { RefreshButton } from '@/ui/RefreshButton';

import { Screen } from './Screen';
import { ScrollArea } from './ScrollArea';
import { TopBar, type TopBarProps } from './TopBar';
import { useBrandColor } from './useBrandColor';

type Props = TopBarProps & {
  /** The data that the page loads. Until they come a spinner shows; pulled down, the page loads them again. */
  loaded?: LoadState;
  /** The text under the spinner, such as "Loading form…". */
  waiting?: string;
  /** The label of the way to ask again, where it is not "Tap to retry". */
  retry?: string;
  /** Why the last action failed. It is in view wherever the page stands. */
  error?: string | null;
  /** Whether the content fills the page and scrolls by itself, as lists, boards and editors do. */
  fills?: boolean;
  /** What stands under the bar and does not scroll, such as tabs. */
  head?: ReactNode;
  /** What stays below the content, over the keyboard. */
  footer?: ReactNode;
  /** Gets the scrolling content, for a page that moves it. */
  scroller?: Ref<ScrollView | null>;
  /** Is called with how far down the content is, for a page that draws only what is in view. */
  onScroll?: (top: number) => void;
  /** Rows of any number, below the rest and scrolling with it: rowsOf(deals, (deal) => <DealCard … />). */
  rows?: PageRows;
  children?: ReactNode;
};

type PageRows = Pick<LongListProps<{ id: string }>, 'items' | 'renderItem' | 'footer'>;

export const rowsOf = <Item extends { id: string }>(
  items: readonly Item[] = [],
  renderItem: (item: Item) => ReactElement,
  /** What stands below the rows. */
  footer?: ReactElement,
) => ({ items, renderItem, footer }) as object as PageRows;

/**
 * The frame of a screen: its head, what it waits for, what went wrong, and a body that scrolls and makes room for the
 * keyboard. <Page module="CRM" title={name} loaded={deal}>…</Page>
 */
export function Page(props: Props) {
  const { loaded, waiting, retry, error = null, fills = false, scroller, onScroll, rows, ...shown } = props;
  const { head, footer, right, children, ...bar } = shown;
  const brandColor = useBrandColor();
  const { bottom } = useSafeAreaInsets();
  const { loading = false, refreshing = false, reload } = loaded ?? {};
  const ask = () => void reload?.();
  return (
    <Screen>
      <TopBar
        {...bar}
        right={
          <>
            {right}
            {reload && !fills && <RefreshButton refreshing={refreshing} onPress={ask} />}
          </>
        }
      />
      {head}
      {error && (
        <View style={styles.error}>
          <ErrorLine text={error} />
        </View>
      )}
      {loaded?.error && !fills && <ErrorBox text={loaded.error} retry={retry} onRetry={ask} />}
      {loading && !fills ? (
        <Waiting text={waiting} />
      ) : (
        // The space at the lower edge lies behind an open keyboard, and is not needed twice.
        <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={-bottom} style={styles.frame}>
          {fills ? (
            children
          ) : rows ? (
            <LongList
              scroller={scroller}
              items={rows.items}
              renderItem={(item, index) => <View style={styles.row}>{rows.renderItem(item, index)}</View>}
              header={<View style={styles.content}>{children}</View>}
              footer={rows.footer && <View style={styles.row}>{rows.footer}</View>}
              endSpace={spacing.lg + bottom}
              color={brandColor}
              refreshing={refreshing}
              onRefresh={reload && ask}
            />
          ) : (
            <ScrollArea
              ref={scroller}
              onScroll={onScroll && (({ nativeEvent }) => onScroll(nativeEvent.contentOffset.y))}
              scrollEventThrottle={16}
              refreshControl={
                reload && <RefreshControl refreshing={refreshing} onRefresh={ask} tintColor={brandColor} />
              }
              contentContainerStyle={[styles.content, { paddingBottom: spacing.xxxl + bottom }]}
            >
              {children}
            </ScrollArea>
          )}
          {footer && <SafeAreaView edges={['bottom']}>{footer}</SafeAreaView>}
        </KeyboardAvoidingView>
      )}
    </Screen>
  );
}

function Waiting({ text }: { text?: string }) {
  const { text2 } = useCalPalette();
  return (
    <View style={styles.waiting}>
      <ActivityIndicator size="large" color={useBrandColor()} />
      {text && <Text style={{ ...typography.detail, color: text2 }}>{text}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.md },
  error: { paddingHorizontal: spacing.lg, paddingVertical: spacing.sm },
  content: { flexGrow: 1, gap: spacing.lg, padding: spacing.lg },
  row: { paddingHorizontal: spacing.lg, paddingBottom: spacing.lg },
});
