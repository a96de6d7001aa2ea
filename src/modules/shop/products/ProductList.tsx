import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { ShopProduct, ShopStore } from '@/shared/shop';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { GoldButton } from '@/ui/GoldButton';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useLoaded } from '@/ui/loading/useLoaded';
import { PageTitle } from '@/ui/page/PageTitle';
import { SideBySide } from '@/ui/SideBySide';

import { Note } from '../kit';
import { useExponents } from '../useExponents';
import { useVisits } from '../useVisits';
import { type Filter, filterProducts, hiddenNotice, NONE } from './catalogue';
import { ProductCard } from './ProductCard';

type Props = { store: ShopStore; onOpen: (id?: string) => void };

/** Everything that the store sells, and what it has not published yet. */
export function ProductList({ store, onOpen }: Props) {
  const [filter, setFilter] = useState<Filter>('all');
  const visits = useVisits();
  const { note } = useCalPalette().tones;
  const exponent = useExponents()(store.currency);
  const { data, show, ...loaded } = useLoaded(
    ['shop', 'products'],
    () => apiClient.shopListProducts(),
    'Products could not be loaded.',
  );
  const products = data?.products ?? [];
  const published = filterProducts(products, 'published').length;
  const notice = hiddenNotice(store, products);
  const forget = ({ id }: ShopProduct) =>
    show((last) => last && { products: last.products.filter((product) => product.id !== id) });
  const chips: [Filter, string, number][] = [
    ['all', 'All', products.length],
    ['published', 'Published', published],
    ['drafts', 'Drafts', products.length - published],
  ];
  return (
    <ListFrame
      items={filterProducts(products, filter)}
      topic={`${filter} ${visits}`}
      loaded={loaded}
      header={
        <View style={styles.head}>
          <PageTitle
            title="Products"
            lede={data ? `${products.length} products · ${published} published · prices in ${store.currency}` : ''}
          />
          <GoldButton icon={Plus} title="Add product" onPress={() => onOpen()} />
          <SideBySide>
            {chips.map(([key, label, count]) => (
              <Chip
                key={key}
                label={data ? `${label} ${count}` : label}
                selected={filter === key}
                onPress={() => setFilter(key)}
              />
            ))}
          </SideBySide>
          <Note text="Prices aren’t converted if the organisation currency changes later." />
        </View>
      }
      renderItem={(product) => (
        <ProductCard
          product={product}
          exponent={exponent}
          onEdit={() => onOpen(product.id)}
          onRemoved={() => forget(product)}
        />
      )}
      empty={
        <View style={styles.row}>
          <Note text={NONE[filter]} />
        </View>
      }
      footer={
        notice ? (
          <View style={styles.row}>
            <Note text={notice} color={note.fg} />
          </View>
        ) : null
      }
    />
  );
}

const styles = StyleSheet.create({
  head: { gap: spacing.lg, padding: spacing.lg, paddingBottom: 0 },
  row: { padding: spacing.lg },
});
