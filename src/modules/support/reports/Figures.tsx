/*
 * Turns one support report into the panels of the reports page: single figures, breakdowns by
 * status and priority, and the workload of the agents. The report is only read, and the sole sums
 * done on it are the bar widths inside Breakdown. Where an average is null, a dash and a note of
 * its own take the place of a number.
 */
import { SUPPORT_TICKET_STATUSES, type SupportReport } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';

import { pretty } from '../format';
import { statusTone } from '../tones';
import { Breakdown } from './Breakdown';
import { minutes } from './numbers';
import { Stat } from './Stat';
import { Workload } from './Workload';

/**
 * Sets which priorities get a row and in what order, from most to least pressing; a count under
 * another key in byPriority would not be drawn.
 */
const PRIORITIES = ['urgent', 'high', 'normal', 'low'] as const;

export function Figures({ report }: { report: SupportReport }) {
  const { dark, tones } = useCalPalette();
  const { breachedCount, avgFirstResponseMinutes, avgResolveMinutes, csatAverage, csatCount } = report;
  // A status or priority that the report leaves out counts as 0, so its row stays. minutes turns
  // null into a dash but 0 into "0 min", and the ?? on csatAverage likewise replaces only null or
  // undefined, never a 0.
  return (
    <>
      <Stat title="Total tickets" value={report.totalTickets} note="Since the help desk opened" />
      <Stat title="Still open" value={report.openCount} note="New, open or pending" />
      <Stat title="Solved" value={report.solvedCount} note="Solved or closed" />
      <Stat
        title="SLA breached"
        value={breachedCount}
        color={breachedCount > 0 ? tones.bad.fg : statusTone('open', dark).fg}
        note={breachedCount > 0 ? 'Marked breached' : 'Every due time met so far'}
      />
      <Breakdown
        title="By status"
        rows={SUPPORT_TICKET_STATUSES.map((status) => [pretty(status), report.byStatus[status] ?? 0])}
      />
      <Breakdown
        title="By priority"
        rows={PRIORITIES.map((priority) => [pretty(priority), report.byPriority[priority] ?? 0])}
      />
      <Stat
        title="First response"
        value={minutes(avgFirstResponseMinutes)}
        note={avgFirstResponseMinutes === null ? 'No public replies sent yet' : 'Average across replied tickets'}
      />
      <Stat
        title="Time to resolve"
        value={minutes(avgResolveMinutes)}
        note={avgResolveMinutes === null ? 'No solved tickets yet' : 'Average across solved tickets'}
      />
      <Stat
        title="Satisfaction"
        value={csatAverage ?? '—'}
        note={
          csatCount === 0
            ? '0 survey responses. Send a CSAT link from a solved ticket.'
            : `${csatCount} survey responses`
        }
      />
      <Workload agents={report.agentWorkload} />
    </>
  );
}
