import Users from 'lucide-react-native/icons/users';

import type { MarketingAudience } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { MarkCard } from '@/ui/MarkCard';

import { peopleLabel } from '../format';
import { Tile } from '../Tile';

const TILES = [
  { light: ['#FFF1D6', '#9A5B00'], dark: ['#2E2410', '#F6C04A'] },
  { light: ['#DDF1FB', '#035E8C'], dark: ['#0B2A3D', '#5CC8F5'] },
  { light: ['#E7F4D2', '#3B6600'], dark: ['#1F3110', '#A8DB3A'] },
  { light: ['#FDE7DF', '#A8360F'], dark: ['#3A1A12', '#FF8A66'] },
] as const;

type Props = { audience: MarketingAudience; index: number; selected: boolean; onPress: () => void };

export function AudienceCard({ audience, index, selected, onPress }: Props) {
  const { dark } = useCalPalette();
  const tile = TILES[index % TILES.length] ?? TILES[0];
  const [background, color] = dark ? tile.dark : tile.light;
  return (
    <MarkCard
      mark={<Tile icon={Users} background={background} color={color} />}
      title={audience.name}
      detail={peopleLabel(audience.members)}
      isChosen={selected}
      onPress={onPress}
    />
  );
}
