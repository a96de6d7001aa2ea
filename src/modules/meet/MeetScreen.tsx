import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { spacing } from '@/theme/tokens';
import { Screen } from '@/ui/Screen';

import { MeetTopBar } from './kit';
import { useTopOnFocus } from './useTopOnFocus';

type Props = {
  page: string;
  right?: ReactNode;
  /** Names what the page shows. Another content begins at its top. */
  scrollKey?: string;
  /** The content fills the height. */
  grow?: boolean;
  children: ReactNode;
};

export function MeetScreen({ page, right, scrollKey, grow, children }: Props) {
  const view = useTopOnFocus();
  const { bottom } = useSafeAreaInsets();
  return (
    <Screen>
      <MeetTopBar page={page} right={right} />
      <ScrollView
        key={scrollKey}
        ref={view}
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
        contentContainerStyle={[styles.page, { paddingBottom: spacing.xxl + bottom }, grow && styles.grow]}
      >
        {children}
      </ScrollView>
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { gap: spacing.lg, padding: spacing.lg },
  grow: { flexGrow: 1 },
});
