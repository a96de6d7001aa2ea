import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { spacing } from '@/theme/tokens';
import { Screen } from '@/ui/Screen';

import { ErrorText, MeetTopBar } from './kit';
import { useTopOnFocus } from './useTopOnFocus';

type Props = {
  page: string;
  right?: ReactNode;
  /** What went wrong. It is in view wherever the page stands. */
  error: string | null;
  /** Names what the page shows. Another content begins at its top. */
  scrollKey?: string;
  /** The content fills the height. */
  grow?: boolean;
  children: ReactNode;
};

export function MeetScreen({ page, right, error, scrollKey, grow, children }: Props) {
  const view = useTopOnFocus();
  const { bottom } = useSafeAreaInsets();
  return (
    <Screen>
      <MeetTopBar page={page} right={right} />
      {error && (
        <View style={styles.error}>
          <ErrorText text={error} />
        </View>
      )}
      <KeyboardAvoidingView behavior="padding" style={styles.frame}>
        <ScrollView
          key={scrollKey}
          ref={view}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.page, { paddingBottom: spacing.xxl + bottom }, grow && styles.grow]}
        >
          {children}
        </ScrollView>
      </KeyboardAvoidingView>
    </Screen>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  error: { paddingHorizontal: spacing.lg, paddingVertical: spacing.sm },
  page: { gap: spacing.lg, padding: spacing.lg },
  grow: { flexGrow: 1 },
});
