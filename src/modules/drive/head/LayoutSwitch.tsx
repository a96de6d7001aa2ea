import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import List from 'lucide-react-native/icons/list';
import { View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

import type { Layout } from '../listing/fileGroup';

const LAYOUTS = [
  { name: 'list', label: 'List', icon: List },
  { name: 'grid', label: 'Grid', icon: LayoutGrid },
] as const;

export function LayoutSwitch({ layout, onChange }: { layout: Layout; onChange: (layout: Layout) => void }) {
  const styles = useStyles();
  const { onAccent, text2 } = useCalPalette();
  return (
    <View style={styles.frame}>
      {LAYOUTS.map(({ name, label, icon }) => (
        <Tappable
          key={name}
          label={label}
          testID={`drive-view-${name}`}
          aria-selected={layout === name}
          onPress={() => onChange(name)}
          style={[styles.side, layout === name && styles.selected]}
        >
          <Icon icon={icon} color={layout === name ? onAccent : text2} size={18} />
        </Tappable>
      ))}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  frame: {
    flexDirection: 'row',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    overflow: 'hidden',
    backgroundColor: c.input,
  },
  side: { alignItems: 'center', justifyContent: 'center', width: 44, minHeight: 44 },
  selected: { backgroundColor: c.accent },
}));
