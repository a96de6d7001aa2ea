import Users from 'lucide-react-native/icons/users';
import { Text, View } from 'react-native';

import type { MarketingAudience } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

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
  const styles = useStyles();
  const { dark } = useCalPalette();
  const tile = TILES[index % TILES.length] ?? TILES[0];
  const [background, color] = dark ? tile.dark : tile.light;
  return (
    <Tappable
      label={audience.name}
      aria-selected={selected}
      onPress={onPress}
      style={[styles.card, selected && styles.selected]}
    >
      <Tile icon={Users} background={background} color={color} />
      <View style={styles.texts}>
        <Text style={styles.name}>{audience.name}</Text>
        <Text style={styles.count}>{peopleLabel(audience.members)}</Text>
      </View>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  selected: { borderColor: c.accent, backgroundColor: c.sel },
  texts: { flex: 1 },
  name: { ...typography.name, color: c.text },
  count: { ...typography.note, color: c.text2 },
}));
