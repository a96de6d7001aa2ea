import { StyleSheet } from 'react-native';

import { apiClient } from '@/api/client';
import { useRefusal } from '@/session/useRefusal';
import { changeIn } from '@/shared/basics/lists';
import { isConfirmation, type ReminderStep } from '@/shared/bookings';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { useLoaded } from '@/ui/loading/useLoaded';

import { BookingsCard, BookingsField, ErrorText, Muted, Strong } from './kit';
import { previewOf, stepTitle } from './reminders';
import { useSaves } from './useSaves';

export function RemindersSection() {
  const { data, error, show } = useLoaded(['bookings', 'reminders'], () => apiClient.bookingsReminders());
  const { values, type, save, ...saves } = useSaves('reminders', { steps: data?.steps ?? [] }, async (settings) => {
    show(await apiClient.bookingsSaveReminders(settings));
  });
  const withStep = (id: string, fields: Partial<ReminderStep>) => ({
    steps: changeIn(values.steps, id, fields),
  });
  const preview = previewOf(values.steps);
  const refusal = useRefusal('mail.outside'); // Guests read these words.
  return (
    <>
      {data?.limitsNote && <Muted>{data.limitsNote}</Muted>}
      <ErrorText loadError={error}>{saves.error ?? refusal}</ErrorText>
      {values.steps.map((step) => (
        <BookingsCard key={step.id} label={stepTitle(step)}>
          <Strong role="heading">{stepTitle(step)}</Strong>
          <SwitchRow
            title={step.channel === 'sms' ? 'Enabled · SMS, not sent' : 'Enabled · Email'}
            value={step.enabled}
            disabled={refusal !== null}
            onChange={(enabled) => save(withStep(step.id, { enabled }))}
          />
          <BookingsField
            label="Subject"
            value={step.subject}
            editable={!refusal}
            onChangeText={(subject) => type(withStep(step.id, { subject }))}
            onBlur={() => save()}
          />
          <BookingsField
            label="Message"
            multiline
            style={styles.message}
            value={step.body}
            editable={!refusal}
            onChangeText={(body) => type(withStep(step.id, { body }))}
            onBlur={() => save()}
          />
        </BookingsCard>
      ))}
      {data && (
        <BookingsCard>
          <Strong role="heading">Preview</Strong>
          <Strong>{preview.subject}</Strong>
          <Muted>{preview.body}</Muted>
          <Muted>
            {data.steps.some(isConfirmation)
              ? 'Confirmation mail goes out when the booking is saved.'
              : 'No confirmation mail goes out.'}{' '}
            Later email steps run every 15 minutes.
          </Muted>
        </BookingsCard>
      )}
    </>
  );
}

const styles = StyleSheet.create({ message: { minHeight: 110 } });
