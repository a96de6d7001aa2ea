import { StyleSheet, TextInput, View } from 'react-native';

import { type BookingService, type BookingSlot, PAY_METHOD_OPTIONS } from '@/shared/bookings';
import { AccentButton } from '@/ui/AccentButton';
import { Chip } from '@/ui/Chip';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { clock, dayKey, labelDay } from '../format';
import { BookingsField, ErrorText, Muted, OpenedCard, Strong } from '../kit';
import { answer, answerTo } from './request';
import type { Booking } from './useBooking';

type Props = { booking: Booking; service: BookingService; slot: BookingSlot; title: string; onBack: () => void };

/** A guest says who they are, and books. */
export function DetailsStep({ booking: { guest, booking }, service, slot, title, onBack }: Props) {
  const { values, change } = guest;
  const { name, cancelPolicy, questions, depositCents } = service;
  return (
    <OpenedCard>
      <Strong role="heading">{title}</Strong>
      <Muted>
        {name} · {labelDay(dayKey(slot.startAt))}, {clock(slot.startAt)} · {slot.staffName}
      </Muted>
      {cancelPolicy !== '' && <Muted>{cancelPolicy}</Muted>}
      <BookingsField
        label="Name"
        autoCapitalize="words"
        value={values.name}
        onChangeText={(text) => change({ name: text })}
      />
      <BookingsField
        label="Email"
        keyboardType="email-address"
        autoCapitalize="none"
        value={values.email}
        onChangeText={(email) => change({ email })}
      />
      <BookingsField
        label="Phone"
        keyboardType="phone-pad"
        value={values.phone}
        onChangeText={(phone) => change({ phone })}
      />
      {/* A honeypot: people neither see the field nor come to it, so a machine has filled it in. */}
      <View aria-hidden style={styles.trap}>
        <TextInput
          tabIndex={-1}
          autoComplete="off"
          autoCapitalize="none"
          value={values.companyWebsite}
          onChangeText={(companyWebsite) => change({ companyWebsite })}
        />
      </View>
      {questions.map(({ key, label, options }) => (
        <BookingsField
          key={key}
          label={label}
          placeholder={options.join(', ')}
          value={answerTo(values, service, key)}
          onChangeText={(text) => change(answer(values, service, key, text))}
        />
      ))}
      {depositCents > 0 && (
        <SideBySide label="Payment">
          {PAY_METHOD_OPTIONS.map(({ id, label }) => (
            <Chip key={id} label={label} selected={id === values.payMethod} onPress={() => change({ payMethod: id })} />
          ))}
        </SideBySide>
      )}
      <ErrorText>{booking.error}</ErrorText>
      <QuietButton title="Back" onPress={onBack} />
      <AccentButton
        compact
        title={booking.running ? 'Saving…' : 'Book'}
        disabled={booking.running || values.name.trim() === '' || !values.email.includes('@')}
        onPress={booking.run}
      />
    </OpenedCard>
  );
}

const styles = StyleSheet.create({
  trap: { position: 'absolute', width: 1, height: 1, opacity: 0, overflow: 'hidden', pointerEvents: 'none' },
});
