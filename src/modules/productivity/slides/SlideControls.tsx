import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Plus from 'lucide-react-native/icons/plus';
import Type from 'lucide-react-native/icons/type';
import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing } from '@/theme/tokens';
import { IconButton } from '@/ui/IconButton';

type Props = {
  index: number;
  count: number;
  readOnly: boolean;
  color: string;
  onGo: (index: number) => void;
  onAdd: () => void;
  onEdit: () => void;
};

/** Leads from slide to slide and adds new ones. */
export function SlideControls({ index, count, readOnly, color, onGo, onAdd, onEdit }: Props) {
  const isLast = index >= count - 1;
  return (
    <View style={styles.row}>
      <IconButton
        icon={ChevronLeft}
        label="Previous slide"
        color={color}
        disabled={index === 0}
        onPress={() => onGo(index - 1)}
      />
      <Text aria-live="polite" style={styles.place}>{`Slide ${Math.min(index + 1, count)} of ${count}`}</Text>
      <IconButton
        icon={ChevronRight}
        label="Next slide"
        color={color}
        disabled={isLast}
        onPress={() => onGo(index + 1)}
      />
      {!readOnly && (
        <>
          <IconButton icon={Plus} label="Add slide" color={color} onPress={onAdd} />
          <IconButton icon={Type} label="Edit text" color={color} disabled={count === 0} onPress={onEdit} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.xs },
  place: { minWidth: 96, fontSize: 14, fontWeight: '600', textAlign: 'center', color: colors.text },
});
