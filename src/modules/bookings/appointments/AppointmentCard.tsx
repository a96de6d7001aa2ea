import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import { havingSeen } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { BookingAppointment } from '@/shared/bookings';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { confirm } from '@/ui/dialogs/dialogs';
import { useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';

import { money, when } from '../format';
import { ErrorText, Muted, OpenedCard, Strong } from '../kit';

type Props = { appointment: BookingAppointment; onSettled: () => Promise<unknown> };

/** An appointment that somebody has chosen, and how it went. */
export function AppointmentCard({ appointment, onSettled }: Props) {
  const { serviceName, startAt, endAt, guestName, guestEmail, status, depositStatus, depositCents, currency, intake } =
    appointment;
  const settle = useAction(async (next: BookingAppointment['status']) => {
    await apiClient.bookingsPatchAppointment(appointment.id, havingSeen(appointment, { status: next }));
    await onSettled();
    sayAloud('Saved');
  });
  const { run, running } = settle;
  const cancel = useAction(async () => {
    const isOver = new Date(endAt) < new Date();
    const question = {
      title: `Cancel the appointment of ${guestName}?`,
      message: `${serviceName}, ${when(startAt)}. ${isOver ? 'It is over, so no email goes out' : 'They are told by email'}, and it cannot be taken back.`,
      action: 'Cancel it',
      keep: 'Keep it',
    };
    if (await confirm(question)) run('cancelled');
  });
  return (
    <OpenedCard>
      {/* The focus begins here, and not at a button that settles the appointment at once. */}
      <View role="group" aria-label={`${serviceName}, ${guestName}`} tabIndex={0} style={styles.facts}>
        <Strong role="heading">{serviceName}</Strong>
        <Muted>
          {guestName} · {guestEmail}
        </Muted>
        <Muted>
          {status} · {depositStatus === 'recorded' ? money(depositCents, currency) : 'No deposit'}
        </Muted>
        {intake.map(({ key, label, value }) => (
          <Muted key={key}>
            {label}: {value}
          </Muted>
        ))}
      </View>
      <ErrorText>{settle.error}</ErrorText>
      <AccentButton compact title="Completed" disabled={running} onPress={() => run('completed')} />
      <QuietButton title="No-show" disabled={running} onPress={() => run('no_show')} />
      <QuietButton title="Cancel" disabled={running} onPress={cancel.run} />
    </OpenedCard>
  );
}

const styles = StyleSheet.create({ facts: { gap: spacing.md } });
