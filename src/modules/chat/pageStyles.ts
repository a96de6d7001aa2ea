import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

/** Screens that search something and list what they find. */
export const usePageStyles = paletteStyles((c) => ({
  head: { gap: spacing.sm, padding: spacing.lg, paddingBottom: spacing.sm },
  hint: { ...typography.detail, color: c.text2 },
  empty: { padding: spacing.xxxl, ...typography.text, lineHeight: 22, textAlign: 'center', color: c.text2 },
}));
