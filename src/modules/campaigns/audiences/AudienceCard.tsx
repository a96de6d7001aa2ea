import Users from 'lucide-react-native/icons/users';

import type { MarketingAudience } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { MarkCard } from '@/ui/MarkCard';

import { peopleLabel } from '../format';
import { Tile } from '../Tile';

const AMBER = { light: { bg: '#FFF1D6', fg: '#9A5B00' }, dark: { bg: '#2E2410', fg: '#F6C04A' } };

type Props = { audience: MarketingAudience; index: number; selected: boolean; onPress: () => void };

export function AudienceCard({ audience, index, selected, onPress }: Props) {
  const { dark, tones } = useCalPalette();
  const tile = [AMBER[dark ? 'dark' : 'light'], tones.new, tones.open, tones.bad][index % 4] ?? tones.new;
  return (
    <MarkCard
      mark={<Tile icon={Users} background={tile.bg} color={tile.fg} />}
      title={audience.name}
      detail={peopleLabel(audience.members)}
      isChosen={selected}
      onPress={onPress}
    />
  );
}
