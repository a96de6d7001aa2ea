import { darken, isMidTone, lighten, relativeLuminance } from './colorMath';

/** The colours of the band that carries a brand, legible whatever primary colour an organisation has chosen. */
export type BrandChrome = {
  headerBg: string;
  headerBgEnd: string;
  accentLine: string;
  logoPlate: string;
  logoPlateBorder: string;
  /** Whether the logo stands on a plate. An organisation's own does, since nobody knows its colours. */
  useLogoPlate: boolean;
  /** The letters of the platform's logo that suit the band. */
  logoVariant: 'light' | 'dark';
  onHeader: string;
  onHeaderMuted: string;
};

const WHITE_PLATE = { logoPlate: '#FFFFFF', logoPlateBorder: 'rgba(15,23,42,0.06)' };
const TINTED_PLATE = { logoPlate: 'rgba(15,23,42,0.06)', logoPlateBorder: 'rgba(15,23,42,0.08)' };

function band(base: string) {
  if (isMidTone(base)) return { headerBg: darken(base, 0.38), headerBgEnd: darken(base, 0.22), ...WHITE_PLATE };
  if (relativeLuminance(base) < 0.26) return { headerBg: base, headerBgEnd: lighten(base, 0.08), ...WHITE_PLATE };
  return { headerBg: base, headerBgEnd: darken(base, 0.06), ...TINTED_PLATE };
}

const ON_DARK = { logoVariant: 'light', onHeader: '#FFFFFF', onHeaderMuted: 'rgba(255,255,255,0.82)' } as const;
const ON_LIGHT = { logoVariant: 'dark', onHeader: '#0F172A', onHeaderMuted: 'rgba(15,23,42,0.68)' } as const;

export function resolveBrandChrome(
  primary?: string,
  { hasRemoteLogo = false, accentHex }: { hasRemoteLogo?: boolean; accentHex?: string } = {},
): BrandChrome {
  const base = primary?.trim() || '#0E1A30';
  const ground = band(base);
  return {
    ...ground,
    accentLine: accentHex?.trim() || base,
    useLogoPlate: hasRemoteLogo,
    ...(relativeLuminance(ground.headerBg) < 0.5 ? ON_DARK : ON_LIGHT),
  };
}
