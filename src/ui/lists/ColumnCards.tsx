import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { LongList, type LongListProps } from './LongList';
import { useRowLeft } from './useRowLeft';

type Props<Item> = Pick<LongListProps<Item>, 'items' | 'topic' | 'renderItem'>;

/** The cards in a column of a board. Any number of them scrolls in it, so that the other columns stay near. */
export function ColumnCards<Item extends { id: string }>({ items, topic, renderItem }: Props<Item>) {
  const scroller = useRef<ScrollView>(null);
  useEffect(() => {
    if (topic !== undefined) scroller.current?.scrollTo({ y: 0, animated: false });
  }, [topic]);
  const pointerEvents = useRowLeft(items.length) ? 'none' : 'auto';
  if (items.length > IN_SIGHT)
    return (
      <View style={styles.full}>
        <LongList items={items} topic={topic} renderItem={renderItem} />
      </View>
    );
  return (
    <ScrollView
      ref={scroller}
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      style={styles.scroller}
      contentContainerStyle={{ pointerEvents }}
    >
      {items.map(renderItem)}
    </ScrollView>
  );
}

const HEIGHT = 520;
/** From how many cards on a column draws only those in view. So many fill it in any case. */
const IN_SIGHT = 20;

const styles = StyleSheet.create({
  scroller: { flexGrow: 0, maxHeight: HEIGHT },
  full: { height: HEIGHT },
});
