/*
 * Turns an optional overview into four tiles of numbers. While the overview is undefined each tile
 * still renders with a dash, so the layout is in place before the data arrives. Figures prepares
 * the values and Figure draws one tile, with the dash as its default value.
 */
import { Text, View } from 'react-native';

import { useFontScale } from '@/platform/useFontScale';
import type { FormsOverview } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

/** How the organisation's forms do, two figures to a row. */
export function Figures({ overview }: { overview?: FormsOverview }) {
  const styles = useStyles();
  const { submitted7d, completion, recordsCreated, created, spamBlocked } = overview ?? {};
  const none = overview ? 0 : '—'; // Nobody knows yet.
  // Stays undefined unless completion is a number, so a null rate shows the dash and not "null%".
  // A rate of 0 gives "0%".
  const share = typeof completion === 'number' ? `${completion}%` : undefined;
  return (
    <View style={styles.figures}>
      <Figure label="Responses (7 d)" value={submitted7d} detail="Finished responses stored this week" />
      <Figure label="Completion rate" value={share} detail="Finished responses among finished and drafts" />
      <Figure
        label="Records created"
        value={recordsCreated}
        detail={`CRM ${created?.crm_lead ?? none}\nHelp Desk ${created?.support_ticket ?? none}\nWork ${created?.work_task ?? none}`}
      />
      <Figure label="Spam blocked" value={spamBlocked} detail="Hidden field and rate limit" />
    </View>
  );
}

/**
 * The dash replaces only undefined, so a loaded count of 0 is shown as 0.
 */
function Figure({ label, value = '—', detail }: { label: string; value?: string | number; detail: string }) {
  const styles = useStyles();
  // The minimum width follows the font scale: at 1.5 it is 150, and tiles that no longer fit side
  // by side wrap.
  return (
    <View style={[styles.figure, { minWidth: 100 * useFontScale() }]}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.value}>{value}</Text>
      <Text style={styles.detail}>{detail}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  figures: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md },
  figure: {
    flexGrow: 1,
    flexBasis: '45%',
    gap: spacing.xs,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
  label: { ...typography.label, color: c.text2 },
  value: { ...typography.display, color: c.text },
  detail: { ...typography.caption, lineHeight: 17, color: c.muted },
}));
