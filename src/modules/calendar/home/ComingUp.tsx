import { Text, View } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';

import { useIsKnown } from '../calendar.store';
import { comingUp } from '../events';
import { UpCard } from './UpCard';

type Props = {
  title?: string;
  events: CalendarEvent[];
  now: Date;
  /** The event that is already shown. */
  skipId?: string;
  onPress: (event: CalendarEvent) => void;
};

/** The next events. */
export function ComingUp({ title = 'Coming up', events, now, skipId, onPress }: Props) {
  const { muted } = useCalPalette();
  const next = comingUp(events, now, skipId);
  const isEmpty = useIsKnown('schedule', now) && next.length === 0;
  return (
    <View style={{ gap: spacing.sm }}>
      <Kicker text={title} />
      {next.map((event) => (
        <UpCard key={event.id} event={event} now={now} onPress={() => onPress(event)} />
      ))}
      {isEmpty && <Text style={{ ...typography.detail, color: muted }}>Nothing else is coming up.</Text>}
    </View>
  );
}
