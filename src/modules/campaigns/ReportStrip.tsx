import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';

import type { CampaignReport } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { HUES } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Meter } from '@/ui/Meter';
import { Panel } from '@/ui/Panel';

import { bpsLabel, complaintScale, grouped, poolLabel, share, statusLabel } from './format';
import { MarkedMeter } from './MarkedMeter';

const OUTCOME_COLORS: Record<string, string> = {
  holdout: '#F6B408',
  complaint: HUES.red,
  bounce: HUES.red,
  failed: HUES.red,
};

/** How the organisation's campaign mail fares: complaints against the line at which sending pauses, and outcomes. */
export function ReportStrip({ report, onPress }: { report: CampaignReport; onPress?: () => void }) {
  const styles = useStyles();
  const palette = useCalPalette();
  const { complaintBps, ceilingBps, paused, delivered, complaints, counts, dedicatedIpStatus, note } = report;
  const { fill, mark } = complaintScale(report);
  const most = Math.max(1, ...counts.map(({ n }) => n));
  const calm = palette.tones.good.fg;
  const strip = (
    <View style={styles.strip}>
      <Panel>
        <Kicker text="Complaint rate · 7 days" />
        <View style={styles.rate}>
          <Text style={styles.figure}>{complaintBps === null ? '—' : bpsLabel(complaintBps)}</Text>
          <Text style={styles.note}>pause line {bpsLabel(ceilingBps)}</Text>
        </View>
        {complaintBps === null && <Text style={styles.quiet}>No accepted mail in the window</Text>}
        <MarkedMeter percent={fill} color={palette.muted} mark={mark} />
      </Panel>
      <Figure title="Accepted or delivered" figure={delivered} note="The base of the complaint rate" />
      <Figure
        title="Complaints"
        figure={complaints}
        color={paused ? palette.tones.bad.fg : complaints === 0 ? calm : undefined}
        note={paused ? 'Sending is paused' : 'Sending is open'}
      />
      <Panel>
        <View style={styles.row}>
          <Kicker text="Outcomes · 30 days" />
          <Text style={styles.quiet}>{poolLabel(dedicatedIpStatus)}</Text>
        </View>
        {counts.length === 0 && <Text style={styles.quiet}>No campaign events in the last 30 days.</Text>}
        {counts.map(({ status, n }) => (
          <View key={status} style={styles.outcome}>
            <View style={styles.row}>
              <Text style={styles.note}>{statusLabel(status)}</Text>
              <Text style={styles.count}>{grouped(n)}</Text>
            </View>
            <Meter percent={share(n, most)} color={OUTCOME_COLORS[status.toLowerCase()] ?? HUES.blue} />
          </View>
        ))}
        {note ? <Text style={styles.quiet}>{note}</Text> : null}
      </Panel>
    </View>
  );
  if (!onPress) return strip;
  // A screen reader reads the texts one by one, and need not hear of the way to the reports.
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={onPress}>
      {strip}
    </Pressable>
  );
}

type FigureProps = { title: string; figure: number; color?: string; note: ReactNode };

function Figure({ title, figure, color, note }: FigureProps) {
  const styles = useStyles();
  return (
    <Panel>
      <Kicker text={title} />
      <Text style={[styles.figure, color && { color }]}>{grouped(figure)}</Text>
      <Text style={styles.note}>{note}</Text>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  strip: { gap: spacing.md },
  rate: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', gap: spacing.sm },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: spacing.sm },
  outcome: { gap: spacing.xs },
  figure: { fontSize: 32, fontWeight: '800', color: c.text },
  count: { ...typography.note, fontWeight: '700', color: c.text },
  note: { ...typography.note, color: c.text2 },
  quiet: { ...typography.caption, lineHeight: 17, color: c.muted },
}));
