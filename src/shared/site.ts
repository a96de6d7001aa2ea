/**
 * Holds the fixed vocabulary of the website builder: page statuses, template ids, and the themes
 * to choose from. The two id lists feed the enums in site.rules, which decide what a request may
 * name. A theme is a flat set of style values, and each preset carries a complete one, so none has
 * to be merged with the default before use.
 */
export type Website = { id: string; name: string };

/**
 * "as const" keeps the literal values, so that an enum built from the list is typed as these two
 * words and not as any string.
 */
export const SITE_PAGE_STATUSES = ['draft', 'published'] as const;

/**
 * Five of these ids are also ids of theme presets, such as "atlas-pro". The others, such as
 * "aurora", have no preset of the same name, so a lookup by template id can come back empty.
 */
export const SITE_TEMPLATE_IDS = [
  'atlas-pro',
  'restaurant-ember',
  'clinic-vital',
  'estate-horizon',
  'fit-nova',
  'aurora',
  'sidebar-left',
  'sidebar-right',
  'minimal-landing',
  'support-hub',
] as const;

/** Colours, fonts and the radius of corners, as style sheets write them. */
export type SiteTheme = {
  /**
   * These nine keys match siteThemeTokensSchema, which requires them all. A key added here has to
   * be added there too, or parsing will drop it.
   */
  primary: string;
  secondary: string;
  background: string;
  surface: string;
  text: string;
  muted: string;
  /**
   * A whole font list with its fallbacks, not a single name. Names with spaces keep their own
   * quotes inside the text, as "Times New Roman" does below.
   */
  fontHeading: string;
  fontBody: string;
  /**
   * A length with its unit, such as "0.75rem".
   */
  radius: string;
};

const INTER = 'Inter, system-ui, sans-serif';
/**
 * Differs from INTER only by the extra -apple-system. Presets use one or the other, so a change to
 * the fonts usually concerns both.
 */
const APPLE_INTER = 'Inter, system-ui, -apple-system, sans-serif';

/**
 * The "light-corporate" preset takes its tokens from here, so a new value changes that preset as
 * well.
 */
export const DEFAULT_SITE_THEME: SiteTheme = {
  primary: '#1e3a8a',
  secondary: '#0ea5e9',
  background: '#ffffff',
  surface: '#f8fafc',
  text: '#0f172a',
  muted: '#64748b',
  fontHeading: INTER,
  fontBody: INTER,
  radius: '0.75rem',
};

/**
 * The first preset spreads the default into an object of its own, so writing to one at run time
 * leaves the other alone. The list is readonly, but its entries are not.
 */
export const SITE_THEME_PRESETS: readonly { id: string; label: string; tokens: SiteTheme }[] = [
  { id: 'light-corporate', label: 'Light Corporate', tokens: { ...DEFAULT_SITE_THEME } },
  {
    id: 'atlas-pro',
    label: 'Atlas Pro Blue',
    tokens: {
      primary: '#1e40af',
      secondary: '#0ea5e9',
      background: '#ffffff',
      surface: '#f1f5f9',
      text: '#0f172a',
      muted: '#64748b',
      fontHeading: APPLE_INTER,
      fontBody: APPLE_INTER,
      radius: '0.75rem',
    },
  },
  {
    id: 'restaurant-ember',
    label: 'Restaurant Ember',
    tokens: {
      primary: '#e11d48',
      secondary: '#f59e0b',
      background: '#fffbf7',
      surface: '#fff1e6',
      text: '#1c1917',
      muted: '#78716c',
      fontHeading: 'Georgia, "Times New Roman", serif',
      fontBody: APPLE_INTER,
      radius: '1rem',
    },
  },
  {
    id: 'clinic-vital',
    label: 'Clinic Vital',
    tokens: {
      primary: '#0d9488',
      secondary: '#8b5cf6',
      background: '#f0fdfa',
      surface: '#ecfeff',
      text: '#134e4a',
      muted: '#5b6b6a',
      fontHeading: APPLE_INTER,
      fontBody: APPLE_INTER,
      radius: '0.85rem',
    },
  },
  {
    id: 'estate-horizon',
    label: 'Estate Horizon',
    tokens: {
      primary: '#4f46e5',
      secondary: '#06b6d4',
      background: '#f8fafc',
      surface: '#eef2ff',
      text: '#0f172a',
      muted: '#64748b',
      fontHeading: APPLE_INTER,
      fontBody: APPLE_INTER,
      radius: '0.75rem',
    },
  },
  {
    id: 'fit-nova',
    label: 'Fit Nova',
    tokens: {
      primary: '#a21caf',
      secondary: '#84cc16',
      background: '#0a0a0b',
      surface: '#18181b',
      text: '#fafafa',
      muted: '#a1a1aa',
      fontHeading: APPLE_INTER,
      fontBody: APPLE_INTER,
      radius: '0.65rem',
    },
  },
  {
    id: 'dark-product',
    label: 'Dark Product',
    tokens: {
      primary: '#38bdf8',
      secondary: '#a78bfa',
      background: '#0f172a',
      surface: '#1e293b',
      text: '#f8fafc',
      muted: '#94a3b8',
      fontHeading: INTER,
      fontBody: INTER,
      radius: '0.5rem',
    },
  },
  {
    id: 'soft-pastel',
    label: 'Soft Pastel',
    tokens: {
      primary: '#7c3aed',
      secondary: '#ec4899',
      background: '#fdf4ff',
      surface: '#ffffff',
      text: '#3b0764',
      muted: '#9333ea',
      fontHeading: 'Georgia, serif',
      fontBody: INTER,
      radius: '1rem',
    },
  },
];
