import type { IconShape } from '@/ui/Icon';
import { Pill } from '@/ui/Pill';
import { Tappable } from '@/ui/Tappable';

import { InfoCard } from '../InfoCard';

type Props = { icon: IconShape; color: string; tint: string; title: string; body: string; onPress: () => void };

/** A module that may help with a contact. */
export function SuggestRow({ onPress, ...about }: Props) {
  return (
    <Tappable label={`${about.title}. ${about.body}`} onPress={onPress}>
      <InfoCard pill={<Pill text="Suggestion" tone="warning" />} {...about} />
    </Tappable>
  );
}
