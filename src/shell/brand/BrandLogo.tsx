import { type ReactNode, useState } from 'react';
import { Image, type ImageStyle, type StyleProp, Text, View, type ViewStyle } from 'react-native';

import { LogoMark } from './LogoMark';

/** The letters of the logo: dark ones suit light grounds, light ones dark grounds. */
type Variant = 'dark' | 'light';

const LETTERS = {
  dark: { color: '#13233F', accent: '#F5A623' },
  light: { color: '#FFFFFF', accent: '#FFD073' },
};

type MarkedName = { label: string; height: number; variant: Variant; size: number; style?: StyleProp<ViewStyle> };

/** The platform's mark and a name beside it, read aloud as one image. */
function MarkedName({ label, height, variant, size, style, children }: MarkedName & { children: ReactNode }) {
  return (
    <View
      accessible
      role="img"
      accessibilityLabel={label}
      style={[{ flexDirection: 'row', alignItems: 'center', gap: 8, height }, style]}
    >
      <LogoMark size={height} />
      <Text
        numberOfLines={1}
        style={{
          flexShrink: 1,
          fontSize: size * height,
          lineHeight: height,
          fontWeight: '700',
          letterSpacing: -0.4,
          paddingRight: 1, // The line is shorter by that than its last letter.
          color: LETTERS[variant].color,
        }}
      >
        {children}
      </Text>
    </View>
  );
}

type LogoProps = { variant?: Variant; height?: number; style?: StyleProp<ViewStyle> };

export const Logo = ({ variant = 'dark', height = 28, style }: LogoProps) => (
  <MarkedName label="Quorvane" size={0.55} {...{ variant, height, style }}>
    Quor<Text style={{ color: LETTERS[variant].accent }}>vane</Text>
  </MarkedName>
);

type BrandLogoProps = LogoProps & { uri?: string; name?: string; isCustom?: boolean };

/** The logo of an organisation, else its name, else the platform's logo. */
export function BrandLogo({ uri, name, isCustom, variant = 'dark', height = 32, style }: BrandLogoProps) {
  const [unreachable, setUnreachable] = useState<string>();
  if (uri && uri !== unreachable) {
    const box: ImageStyle = { width: Math.min(4 * height, 220), height, resizeMode: 'contain' };
    return (
      <Image
        source={{ uri }}
        accessibilityLabel={name || 'Organization logo'}
        onError={() => setUnreachable(uri)}
        style={[box, style as StyleProp<ImageStyle>]}
      />
    );
  }
  if (isCustom && name?.trim()) {
    return (
      <MarkedName label={name} size={0.48} {...{ variant, height, style }}>
        {name.trim()}
      </MarkedName>
    );
  }
  return <Logo {...{ variant, height, style }} />;
}

type BrandMarkProps = { uri?: string; size?: number; platformFallback?: boolean };

/**
 * The square mark of an organisation, else the platform's, or nothing.
 * @public For places too narrow for a logo.
 */
export function BrandMark({ uri, size = 36, platformFallback = true }: BrandMarkProps) {
  if (!uri) return platformFallback ? <LogoMark size={size} /> : null;
  const box: ImageStyle = { width: size, height: size, borderRadius: 0.22 * size, resizeMode: 'contain' };
  return <Image source={{ uri }} accessibilityLabel="Organization logo" style={box} />;
}
