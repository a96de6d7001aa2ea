import Check from 'lucide-react-native/icons/check';
import { View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

import { Icon } from './Icon';

/** A round mark at something that can be chosen (a checkbox). */
export function CheckMark({ checked }: { checked: boolean }) {
  const { accent, onAccent, dash } = useCalPalette();
  return (
    <View
      style={{
        alignItems: 'center',
        justifyContent: 'center',
        width: 24,
        height: 24,
        borderRadius: 12,
        borderWidth: 2,
        borderColor: checked ? accent : dash,
        backgroundColor: checked ? accent : 'transparent',
      }}
    >
      {checked && <Icon icon={Check} color={onAccent} size={14} />}
    </View>
  );
}
