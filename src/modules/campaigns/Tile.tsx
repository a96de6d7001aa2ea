import { View } from 'react-native';

import { Icon, type IconShape } from '@/ui/Icon';

/** The coloured square with a symbol at the start of a card. */
export const Tile = ({ icon, background, color }: { icon: IconShape; background: string; color: string }) => (
  <View style={{ padding: 11, borderRadius: 12, backgroundColor: background }}>
    <Icon icon={icon} color={color} size={20} />
  </View>
);
