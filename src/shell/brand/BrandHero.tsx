/*
 * Draws a band in the brand's colours with its logo and, where given, a title, a subtitle, a badge
 * and further content. The colours of the grounds, the texts and the plate come from brandColors,
 * which also says whether the logo needs a plate. The grounds and the accent line are positioned
 * absolutely, so the content alone gives the band its height.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import type { ActiveBrand } from '@/session/brand';
import { brandColors, spacing, typography } from '@/theme/tokens';

import { BrandLogo } from './BrandLogo';

/**
 * Only the brand is required. The style goes to the whole band, and contentStyle to the part that
 * holds the logo and texts.
 */
type Props = {
  brand: ActiveBrand;
  title?: string;
  subtitle?: string;
  badge?: string;
  logoHeight?: number;
  align?: 'start' | 'center';
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** The band that carries the brand in force: over the sign-in, and at the top of the drawer. */
export function BrandHero({ brand, title, subtitle, badge, align = 'start', children, ...props }: Props) {
  const { chrome } = brandColors(brand);
  const centred = align === 'center';
  const textAlign = centred ? 'center' : 'auto';
  // A light logo means a dark ground, so the badge is set off with a little white there, and with
  // a little dark on a light ground.
  const badgeGround = chrome.logoVariant === 'light' ? 'rgba(255,255,255,0.14)' : 'rgba(15,23,42,0.08)';
  // Both ways of drawing the logo below share these values. A height from the caller comes first,
  // else it is 40 for a custom brand and 36 for the platform's.
  const logo = {
    uri: brand.logoUri,
    name: brand.name,
    isCustom: brand.isCustom,
    height: props.logoHeight ?? (brand.isCustom ? 40 : 36),
  };

  // The grounds and the line come first so that the content is painted over them. On a plate the
  // logo takes its dark letters whatever variant the chrome names, since the plate and not the
  // band is then its ground.
  return (
    <View style={[styles.band, props.style]}>
      <View style={[styles.upperGround, { backgroundColor: chrome.headerBg }]} />
      <View style={[styles.lowerGround, { backgroundColor: chrome.headerBgEnd }]} />
      <View style={[styles.accentLine, { backgroundColor: chrome.accentLine }]} />
      <View style={[styles.content, centred && styles.centred, props.contentStyle]}>
        {chrome.useLogoPlate ? (
          <View style={[styles.plate, { backgroundColor: chrome.logoPlate, borderColor: chrome.logoPlateBorder }]}>
            <BrandLogo {...logo} variant="dark" />
          </View>
        ) : (
          <BrandLogo {...logo} variant={chrome.logoVariant} style={styles.bareLogo} />
        )}
        {title && (
          <Text numberOfLines={2} style={[styles.title, { textAlign, color: chrome.onHeader }]}>
            {title}
          </Text>
        )}
        {subtitle && (
          <Text numberOfLines={3} style={[styles.subtitle, { textAlign, color: chrome.onHeaderMuted }]}>
            {subtitle}
          </Text>
        )}
        {badge && (
          <View style={[styles.badge, { backgroundColor: badgeGround }]}>
            <Text style={[styles.badgeText, { color: chrome.onHeader }]}>{badge}</Text>
          </View>
        )}
        {children}
      </View>
    </View>
  );
}

/**
 * The two grounds overlap, so no gap can open between them. In a band 200 high the upper one
 * reaches from 0 to 116 and the lower one from 76 to 200, and the lower lies on top where they
 * meet because it is drawn later.
 */
const styles = StyleSheet.create({
  band: { overflow: 'hidden' },
  upperGround: { position: 'absolute', top: 0, bottom: '42%', left: 0, right: 0 },
  lowerGround: { position: 'absolute', top: '38%', bottom: 0, left: 0, right: 0 },
  accentLine: { position: 'absolute', top: 0, left: 0, right: 0, height: 3, opacity: 0.95 },
  content: {
    alignItems: 'flex-start',
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.xl,
  },
  centred: { alignItems: 'center' },
  plate: {
    maxWidth: '100%',
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 14,
    borderWidth: StyleSheet.hairlineWidth,
    boxShadow: '0 4px 10px rgba(15,23,42,0.12)',
  },
  bareLogo: { maxWidth: 220, marginBottom: 2 },
  title: { marginTop: spacing.xs, ...typography.body, fontWeight: '700' },
  subtitle: { maxWidth: 320, ...typography.note, lineHeight: 18 },
  badge: { marginTop: spacing.xs, paddingHorizontal: 10, paddingVertical: spacing.xs, borderRadius: 999 },
  badgeText: { ...typography.caption, fontWeight: '600' },
});
