import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing } from '@/theme/tokens';

import { BrandedPage } from './BrandedPage';
import { useAuthNavigation } from './routes';
import { LinkText } from './Texts';

type Props = { greeting: string; title: string; subtitle: string; children: ReactNode };

/** A page on the way to a new password, with the way back to the sign-in. */
export function RecoveryPage({ children, ...page }: Props) {
  const navigation = useAuthNavigation();
  return (
    <BrandedPage {...page}>
      <View style={styles.body}>{children}</View>
      <LinkText title="Back to sign in" onPress={() => navigation.popTo('Login')} />
    </BrandedPage>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.lg, marginBottom: spacing.xl },
});
