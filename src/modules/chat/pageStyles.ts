import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

/** Screens that search something and list what they find. */
export const usePageStyles = paletteStyles((c) => ({
  head: { gap: spacing.sm, padding: spacing.lg, paddingBottom: spacing.sm },
  hint: { fontSize: 14, color: c.text2 },
  empty: { padding: spacing.xxxl, fontSize: 15, lineHeight: 22, textAlign: 'center', color: c.text2 },
}));
