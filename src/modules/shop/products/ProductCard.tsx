import ImageIcon from 'lucide-react-native/icons/image';
import Pencil from 'lucide-react-native/icons/pencil';
import Trash from 'lucide-react-native/icons/trash-2';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { ShopProduct } from '@/shared/shop';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { Pill } from '@/ui/Pill';
import { useWordRoom } from '@/ui/useWordRoom';

import { formatMoney } from '../money';
import { stockLevel } from './catalogue';

const QUESTION = { title: 'Delete product', message: 'Delete this product and its images?', action: 'Delete' };

type Props = { product: ShopProduct; exponent: number; onEdit: () => void; onRemoved: () => void };

/** A product by its first variant. */
export function ProductCard({ product, exponent, onEdit, onRemoved }: Props) {
  const styles = useStyles();
  const { accent, danger } = useCalPalette();
  const { tones } = useCalPalette();
  const { title, slug, published, images, variants } = product;
  const [first] = variants;
  const remove = useAction(async () => {
    if (!(await confirm(QUESTION))) return;
    await apiClient.shopDeleteProduct(product.id, product);
    onRemoved();
  }, 'The product could not be deleted.');
  return (
    <View role="group" aria-label={title} style={styles.card}>
      <View style={styles.picture}>
        <View style={styles.state}>
          {published ? (
            <Pill text="Published" background={tones.open.bg} color={tones.open.fg} />
          ) : (
            <Pill text="Draft" background={tones.note.bg} color={tones.note.fg} />
          )}
        </View>
        <Icon icon={ImageIcon} color={published ? accent : danger} size={28} />
        <Text style={styles.photo}>{images.length > 0 ? '[Product photo]' : 'No photo yet'}</Text>
      </View>
      <View style={styles.row}>
        <Text style={[styles.title, useWordRoom()]}>{title}</Text>
        <Text style={styles.price}>{first && formatMoney(first.priceMinor, first.priceCurrency, exponent)}</Text>
      </View>
      <Text style={styles.sku}>{first ? `${first.sku} · /${slug}` : `/${slug}`}</Text>
      <Text style={styles.stock}>{first ? `${first.onHand} on hand` : 'No variant'}</Text>
      <View aria-hidden style={styles.bar}>
        <View style={[styles.level, { width: `${stockLevel(Number(first?.onHand ?? 0))}%` }]} />
      </View>
      <View style={styles.row}>
        <View style={styles.edit}>
          <OutlineButton icon={Pencil} title="Edit" of={title} onPress={onEdit} />
        </View>
        <IconButton framed icon={Trash} label={`Delete ${title}`} disabled={remove.running} onPress={remove.run} />
      </View>
      <ErrorLine text={remove.error} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.sm,
    margin: spacing.lg,
    marginBottom: 0,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  picture: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    height: 140,
    borderRadius: 12,
    backgroundColor: c.dark ? c.raised : c.bg,
  },
  state: { position: 'absolute', top: spacing.md, left: spacing.md },
  photo: { ...typography.caption, color: c.muted },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.sm },
  title: { ...typography.heading, color: c.text },
  price: { ...typography.heading, flexShrink: 1, textAlign: 'right', color: c.text },
  sku: { ...typography.note, color: c.muted },
  stock: { ...typography.detail, color: c.text2 },
  bar: { height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: c.line2 },
  level: { height: 4, borderRadius: 2, backgroundColor: c.accent },
  edit: { flex: 1 },
}));
