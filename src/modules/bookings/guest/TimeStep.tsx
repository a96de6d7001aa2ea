/*
 * Shows what the service is and costs, then lets the guest pick a day in the month grid, one of
 * its times, and type an email address. All choices live in the booking object from useBooking, so
 * this step only derives what to draw from it and calls its setters. Stepping the month changes
 * which slots are offered, the day narrows them to the times listed, and Continue opens once a
 * slot is held and the email contains an @.
 */
import { StyleSheet, View } from 'react-native';

import { choicesKeys } from '@/platform/keys/arrowKeys';
import { ownZone } from '@/shared/basics/days';
import { type BookingService, priceOf } from '@/shared/bookings';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { QuietButton } from '@/ui/QuietButton';
import { useWordRoom } from '@/ui/useWordRoom';

import { dayKey, labelDay, money, monthName } from '../format';
import { BookingsCard, BookingsField, Muted, Strong } from '../kit';
import { MonthGrid } from './MonthGrid';
import { SlotButton } from './SlotButton';
import type { Booking } from './useBooking';

type Props = { booking: Booking; service: BookingService; onContinue: () => void };

/** A guest chooses a day and a time. */
export function TimeStep({ booking, service, onContinue }: Props) {
  const { orgName, month, stepMonth, openDays, day, setDay, slots, slot, setSlot, guest } = booking;
  const { name, durationMin, locationLabel, priceCents, depositCents, currency, description } = service;
  // When the month has no open day, day is undefined and slots is empty too, so the group of times
  // is simply empty.
  const times = slots.filter(({ startAt }) => dayKey(startAt) === day);
  // Looks the held slot up by start and colleague, because a reload brings new objects for the
  // same times. Further down, selected and isStop compare by identity, which works only with the
  // object from this list. With nothing chosen on this day, the first time takes the Tab stop.
  const chosen = times.find(({ startAt, staffId }) => startAt === slot?.startAt && staffId === slot.staffId);
  // Counts colleagues over the whole month, not the day, so names don't come and go between days.
  // Slots of a, a and b give a set of 2 and show names; a alone gives 1 and hides them.
  const isNamed = new Set(slots.map(({ staffId }) => staffId)).size > 1;
  return (
    <BookingsCard>
      <Strong>{orgName}</Strong>
      <Strong role="heading" style={styles.title}>
        {name}
      </Strong>
      <Muted>{durationMin} minutes</Muted>
      {locationLabel !== '' && <Muted>{locationLabel}</Muted>}
      {depositCents > 0 && priceCents > 0 && <Muted>{money(priceCents, currency)}</Muted>}
      <Strong>
        {priceOf(service)}
        {depositCents ? ', adjusted in your order' : ''}
      </Strong>
      {description !== '' && <Muted>{description}</Muted>}
      <View style={styles.month}>
        <Strong style={useWordRoom(80)}>{monthName(month)}</Strong>
        <QuietButton title="Prev" of="month" onPress={() => stepMonth(-1)} />
        <QuietButton title="Next" of="month" onPress={() => stepMonth(1)} />
      </View>
      <MonthGrid
        month={month}
        openDays={openDays}
        chosen={day}
        onChoose={(next) => {
          setDay(next);
          // Without this, Continue would stay enabled with a time from the day just left, as it
          // tests only that some slot is held.
          setSlot(null);
        }}
      />
      <Strong>
        {day ? labelDay(day) : 'Pick a day'} · {ownZone()}
      </Strong>
      <View role="group" aria-label="Times" {...choicesKeys(2)} style={styles.slots}>
        {times.map((one) => (
          <SlotButton
            key={`${one.startAt} ${one.staffId}`}
            slot={one}
            isNamed={isNamed}
            selected={one === chosen}
            isStop={one === (chosen ?? times[0])}
            onPress={() => setSlot(one)}
          />
        ))}
      </View>
      <BookingsField
        label="Your email"
        keyboardType="email-address"
        autoCapitalize="none"
        value={guest.values.email}
        onChangeText={(email) => guest.change({ email })}
      />
      <AccentButton
        compact
        title={depositCents ? `Continue to pay ${money(depositCents, currency)}` : 'Continue'}
        disabled={!slot || !guest.values.email.includes('@')}
        onPress={onContinue}
      />
    </BookingsCard>
  );
}

/**
 * Two tiles of 47% take 94% of a row and leave the rest for the gap, while a third would need 141%
 * and wraps. The group passes the same number, 2, to choicesKeys.
 */
const styles = StyleSheet.create({
  title: { ...typography.title, fontSize: 20 },
  month: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  slots: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
