/*
 * Draws one payment provider as a card with an icon, its name, how far it is connected and a short
 * text. The state is worked out by connectionLine and stands both in the label and in the visible
 * text. The selected card differs by its border colour and is marked as selected for screen
 * readers.
 */
import CreditCard from 'lucide-react-native/icons/credit-card';
import { Text, View } from 'react-native';

import type { ShopGateway } from '@/shared/shop';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

import { connectionLine, type Provider } from './providers';

type Props = {
  provider: Provider;
  name: string;
  blurb: string;
  /**
   * Missing when the gateway lists no such provider; the card then reads "Not connected".
   */
  row?: ShopGateway['providers'][number];
  selected: boolean;
  onPress: () => void;
};

/** A payment provider and how far the store is with it. A tap opens its keys. */
export function ProviderCard({ provider, name, blurb, row, selected, onPress }: Props) {
  const styles = useStyles();
  const { newBg, newFg, accent, line2 } = useCalPalette();
  const { note } = useCalPalette().tones;
  // Only PayPal is singled out, so a provider added later would get the same colours as Razorpay.
  const tile = provider === 'paypal' ? { ground: note.bg, ink: note.fg } : { ground: newBg, ink: newFg };
  return (
    <Tappable
      label={`${name}, ${connectionLine(row)}`}
      description={[blurb]}
      aria-selected={selected}
      onPress={onPress}
      style={[styles.card, { borderColor: selected ? accent : line2 }]}
    >
      <View style={styles.head}>
        <View style={[styles.tile, { backgroundColor: tile.ground }]}>
          <Icon icon={CreditCard} color={tile.ink} />
        </View>
        <View style={styles.texts}>
          <Text style={styles.name}>{name}</Text>
          <Text style={styles.state}>{connectionLine(row)}</Text>
        </View>
      </View>
      <Text style={styles.state}>{blurb}</Text>
    </Tappable>
  );
}

/**
 * The card has a border width but no colour here, since the colour depends on the selection and is
 * added when it is drawn.
 */
const useStyles = paletteStyles((c) => ({
  card: { gap: spacing.sm, padding: spacing.md, borderRadius: 14, borderWidth: 1, backgroundColor: c.raised },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  tile: { alignItems: 'center', justifyContent: 'center', width: 36, height: 36, borderRadius: 10 },
  texts: { flex: 1 },
  name: { ...typography.name, fontWeight: '700', color: c.text },
  state: { ...typography.note, color: c.text2 },
}));
