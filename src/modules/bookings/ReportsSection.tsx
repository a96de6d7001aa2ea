import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import { useFontScale } from '@/platform/useFontScale';
import type { BookingReport } from '@/shared/bookings';
import { GOLD } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { useLoaded } from '@/ui/loading/useLoaded';
import { QuietButton } from '@/ui/QuietButton';

import { barWidth } from './bars';
import { deposits, money } from './format';
import { BookingsCard, ErrorText, Muted, Strong } from './kit';

const WINDOWS = [
  [30, '30 days'],
  [90, 'Quarter'],
] as const;

export function ReportsSection() {
  const [days, setDays] = useState(30);
  const { data: report, error } = useLoaded(
    ['bookings', 'report', days],
    () => apiClient.bookingsReports(days),
    undefined,
    { stays: true },
  );
  return (
    <>
      <View style={styles.row}>
        {WINDOWS.map(([window, title]) => {
          const Choice = window === days ? AccentButton : QuietButton;
          return <Choice key={window} compact title={title} chosen={window === days} onPress={() => setDays(window)} />;
        })}
      </View>
      <ErrorText>{error}</ErrorText>
      {report ? <Figures report={report} /> : <Muted>Loading reports…</Muted>}
    </>
  );
}

const share = (percent?: number | null) => (percent == null ? '—' : `${percent}%`);

function Figures({ report }: { report: BookingReport }) {
  const { currency, byWeekday, revenue } = report;
  const fontScale = useFontScale();
  const counts = byWeekday.map(({ count }) => count);
  return (
    <>
      <BookingsCard>
        <Muted>Bookings {report.bookings}</Muted>
        <Muted>Of page views {share(report.completion)}</Muted>
        <Muted>No-shows {share(report.noShowRate)}</Muted>
        <Muted>Deposits recorded {deposits(report)}</Muted>
        <Muted>{report.limitsNote}</Muted>
      </BookingsCard>
      <BookingsCard>
        <Strong role="heading">By day</Strong>
        {byWeekday.map(({ label, count }) => (
          <View key={label} style={styles.day}>
            <View style={{ width: 36 * fontScale }}>
              <Muted>{label}</Muted>
            </View>
            <View style={[styles.bar, { width: `${barWidth(count, counts)}%` }]} />
            <Muted>{count}</Muted>
          </View>
        ))}
      </BookingsCard>
      {revenue.map(({ service, bookings, leads, depositsCents }) => (
        <BookingsCard key={service}>
          <Strong role="heading">{service}</Strong>
          <Muted>
            {bookings} bookings · {leads} CRM leads · {depositsCents ? money(depositsCents, currency) : 'No deposit'}
          </Muted>
        </BookingsCard>
      ))}
      {revenue.length === 0 && <Muted>No bookings in this window. Won revenue stays in Finance.</Muted>}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.sm },
  day: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  bar: { height: 10, borderRadius: 6, backgroundColor: GOLD },
});
