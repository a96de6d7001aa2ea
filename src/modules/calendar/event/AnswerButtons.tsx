import type { Rsvp } from '@/shared/requests';
import { useCalPalette } from '@/theme/appearance.store';
import { Button } from '@/ui/Button';
import { useBrandColor } from '@/ui/page/useBrandColor';
import { SideBySide } from '@/ui/SideBySide';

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
    <SideBySide wide>
      {ANSWERS.map(({ status, label }) => (
        <Button
          key={status}
          title={label}
          chosen={answer === status}
          variant={answer === status ? 'solid' : 'ghost'}
          color={brandColor}
          labelColor={dark ? onAccent : undefined}
          disabled={disabled}
          onPress={() => onAnswer(status)}
        />
      ))}
    </SideBySide>
  );
}
