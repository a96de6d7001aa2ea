/*
 * Makes a whole InfoCard tappable and marks it with a pill that says it is a suggestion. The title
 * and the body are joined into one label, so a screen reader gets both in one go.
 */
import { useCalPalette } from '@/theme/appearance.store';
import type { IconShape } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

import { InfoCard } from './InfoCard';
import { Pill, toneColors } from './kit';

type Props = { icon: IconShape; color: string; tint: string; title: string; body: string; onPress: () => void };

/** A module that may help with a contact. */
export function SuggestRow({ onPress, ...about }: Props) {
  const { dark } = useCalPalette();
  return (
    <Tappable label={`${about.title}. ${about.body}`} onPress={onPress}>
      <InfoCard pill={<Pill label="Suggestion" {...toneColors(dark, 'warn')} />} {...about} />
    </Tappable>
  );
}
