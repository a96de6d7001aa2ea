import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useSides } from '@/platform/sides';
import { useAuthStore } from '@/session/auth.store';
import { colors, spacing } from '@/theme/tokens';
import { ScrollArea } from '@/ui/page/ScrollArea';

import { BrandHero } from '../brand/BrandHero';
import { Card } from './Card';
import { Subtitle } from './Subtitle';
import { Title } from './Title';

type Props = {
  /** The text under the logo. */
  greeting: string;
  badge?: string;
  logoHeight?: number;
  title: string;
  subtitle: string;
  children: ReactNode;
  /** What stands under the card. */
  below?: ReactNode;
};

/** A page of the signed-out app: the band of the brand in force, and a card under it. */
export function BrandedPage({ greeting, badge, logoHeight = 36, title, subtitle, children, below }: Props) {
  const brand = useAuthStore((s) => s.brand);
  const { left, right } = useSides();
  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <KeyboardAvoidingView behavior="padding" style={styles.page}>
        <ScrollArea bounces={false}>
          <BrandHero
            brand={brand}
            align="center"
            subtitle={greeting}
            badge={badge}
            logoHeight={logoHeight}
            contentStyle={styles.band}
          />
          <View style={[styles.area, { marginLeft: left, marginRight: right }]}>
            <Card>
              <View style={styles.heading}>
                <Title>{title}</Title>
                <Subtitle>{subtitle}</Subtitle>
              </View>
              {children}
            </Card>
            {below}
          </View>
        </ScrollArea>
      </KeyboardAvoidingView>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
  band: { paddingTop: 32, paddingBottom: 28, paddingHorizontal: spacing.xxl },
  heading: { gap: spacing.xs, marginBottom: spacing.lg },
  area: { gap: spacing.xl, marginTop: -12, padding: spacing.xl },
});
