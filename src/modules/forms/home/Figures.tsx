import { Text, View } from 'react-native';

import type { FormResponse, FormsOverview } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { madeBy } from './made';

type Props = { overview?: FormsOverview; responses: FormResponse[] };

/** How the organisation's forms do, two figures to a row. */
export function Figures({ overview, responses }: Props) {
  const styles = useStyles();
  const { submitted7d, completion, recordsCreated, spamBlocked } = overview ?? {};
  const made = madeBy(responses);
  const share = typeof completion === 'number' ? `${completion}%` : undefined;
  return (
    <View style={styles.figures}>
      <Figure label="Responses (7 d)" value={submitted7d} detail="Finished responses stored this week" />
      <Figure label="Completion rate" value={share} detail="Finished responses among finished and drafts" />
      <Figure
        label="Records created"
        value={recordsCreated}
        detail={`CRM ${made.crm_lead}\nHelp Desk ${made.support_ticket}\nWork ${made.work_task}`}
      />
      <Figure label="Spam blocked" value={spamBlocked} detail="Hidden field and rate limit" />
    </View>
  );
}

function Figure({ label, value = '—', detail }: { label: string; value?: string | number; detail: string }) {
  const styles = useStyles();
  return (
    <View style={styles.figure}>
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
