import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

/** The rows in which spaces and people stand. */
export const useListStyles = paletteStyles((c) => ({
  section: { paddingBottom: spacing.sm },
  heading: { paddingHorizontal: spacing.lg, paddingTop: spacing.lg, paddingBottom: spacing.xs },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 48,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.xs,
  },
  message: {
    flexDirection: 'row',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
  },
  pressed: { backgroundColor: c.sel },
  texts: { flex: 1, gap: 1 },
  name: { flex: 1, ...typography.body, fontWeight: '500', color: c.text },
  quietName: { flex: 1, ...typography.body, fontWeight: '500', color: c.text2 },
  personName: { ...typography.name, color: c.text },
  unreadName: { fontWeight: '800', color: c.text },
  preview: { ...typography.detail, color: c.text2 },
  small: { ...typography.note, color: c.muted },
}));
