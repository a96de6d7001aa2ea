import Check from 'lucide-react-native/icons/check';
import { View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { GOLD, ON_GOLD } from '@/theme/palettes';
import { Icon } from '@/ui/Icon';

/** A round mark at something that can be chosen. */
export function CheckMark({ checked }: { checked: boolean }) {
  const { dash } = useCalPalette();
  return (
    <View
      style={{
        alignItems: 'center',
        justifyContent: 'center',
        width: 24,
        height: 24,
        borderRadius: 12,
        borderWidth: 2,
        borderColor: checked ? GOLD : dash,
        backgroundColor: checked ? GOLD : 'transparent',
      }}
    >
      {checked && <Icon icon={Check} color={ON_GOLD} size={14} />}
    </View>
  );
}
