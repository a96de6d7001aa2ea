import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

/** The golden plus in the head of a list. */
export function NewFileButton({ label, onPress }: { label: string; onPress: () => void }) {
  const { accent, onAccent } = useCalPalette();
  return (
    <Tappable label={label} hitSlop={6} onPress={onPress} style={[styles.button, { backgroundColor: accent }]}>
      <Icon icon={Plus} color={onAccent} />
    </Tappable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', width: 36, height: 36, marginRight: 8, borderRadius: 10 },
});
