import { View } from 'react-native';

import type { Rsvp } from '@/shared/requests';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { useBrandColor } from '@/ui/page/useBrandColor';

const ANSWERS = [
  { status: 'accepted', label: 'Yes' },
  { status: 'tentative', label: 'Maybe' },
  { status: 'declined', label: 'No' },
] as const;

type Props = { answer: string; disabled: boolean; onAnswer: (status: Rsvp['status']) => void };

/** Whether an invited person comes. */
export function AnswerButtons({ answer, disabled, onAnswer }: Props) {
  const brandColor = useBrandColor();
  const { dark, onAccent } = useCalPalette();
  return (
    <View style={{ flexDirection: 'row', gap: spacing.sm }}>
      {ANSWERS.map(({ status, label }) => (
        <View key={status} style={{ flex: 1 }}>
          <Button
            title={label}
            chosen={answer === status}
            variant={answer === status ? 'solid' : 'ghost'}
            color={brandColor}
            labelColor={dark ? onAccent : undefined}
            disabled={disabled}
            onPress={() => onAnswer(status)}
          />
        </View>
      ))}
    </View>
  );
}
