import { StyleSheet, View } from 'react-native';

import { countLabel } from '@/shared/basics/countLabel';
import type { StaffAvailability } from '@/shared/bookings';
import { spacing } from '@/theme/tokens';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { QuietButton } from '@/ui/QuietButton';
import { TextLink } from '@/ui/TextLink';

import { BookingsField, Muted, OptionRow } from '../kit';
import {
  BUFFER_OPTIONS,
  bufferLabel,
  choices,
  DAILY_LIMIT_OPTIONS,
  NOTICE_OPTIONS,
  noticeLabel,
  WINDOW_OPTIONS,
} from '../options';

type Props = {
  values: StaffAvailability;
  /** A day off as it is typed. */
  day: string;
  onDay: (day: string) => void;
  onAdd: () => void;
  onChange: (fields: Partial<StaffAvailability>) => void;
};

/** How near, how far and how often a person can be booked, and on which days not. */
export function Limits({ values, day, onDay, onAdd, onChange }: Props) {
  const { bookable, bufferMin, minNoticeMin, windowDays, dailyLimit, timezone, respectCalendar, overrides } = values;
  const hasMoved = useRowLeft(overrides.length);
  return (
    <>
      <SwitchRow title="Bookable" value={bookable} onChange={(on) => onChange({ bookable: on })} />
      <OptionRow
        label="Buffer"
        value={bufferMin}
        options={choices(BUFFER_OPTIONS, bufferMin, bufferLabel)}
        onChange={(minutes) => onChange({ bufferMin: minutes })}
      />
      <OptionRow
        label="Minimum notice"
        value={minNoticeMin}
        options={choices(NOTICE_OPTIONS, minNoticeMin, noticeLabel)}
        onChange={(minutes) => onChange({ minNoticeMin: minutes })}
      />
      <OptionRow
        label="Booking window"
        value={windowDays}
        options={choices(WINDOW_OPTIONS, windowDays, (days) => `Up to ${days} days ahead`)}
        onChange={(days) => onChange({ windowDays: days })}
      />
      <OptionRow
        label="Daily limit"
        value={dailyLimit}
        options={choices(DAILY_LIMIT_OPTIONS, dailyLimit, (most) => countLabel(most, 'appointment'))}
        onChange={(most) => onChange({ dailyLimit: most })}
      />
      <BookingsField
        label="Timezone"
        autoCapitalize="none"
        value={timezone}
        onChangeText={(zone) => onChange({ timezone: zone })}
      />
      <SwitchRow
        title="Respect busy events in Calendar"
        value={respectCalendar}
        onChange={(on) => onChange({ respectCalendar: on })}
      />
      {overrides.map(({ date, kind, start, end }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a day can be there twice, and its row keeps nothing.
        <View key={index} style={styles.override}>
          <Muted>
            {date} · {kind === 'off' ? 'Unavailable' : `${start}–${end}`}
          </Muted>
          <TextLink
            title="Remove"
            description={[date]}
            disabled={hasMoved}
            onPress={() => onChange({ overrides: overrides.filter((_, at) => at !== index) })}
          />
        </View>
      ))}
      <BookingsField label="Day off (YYYY-MM-DD)" autoCapitalize="none" value={day} onChangeText={onDay} />
      <QuietButton title="Add day off" disabled={day.trim() === ''} onPress={onAdd} />
    </>
  );
}

const styles = StyleSheet.create({
  override: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.md },
});
