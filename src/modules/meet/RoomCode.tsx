import Link from 'lucide-react-native/icons/link';
import { View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

import { IconText } from './IconText';

/** The code that people type to join a room. */
export function RoomCode({ code }: { code: string }) {
  const { muted, line2 } = useCalPalette();
  return (
    <View style={{ paddingHorizontal: 10, paddingVertical: 4, borderRadius: 999, borderWidth: 1, borderColor: line2 }}>
      <IconText icon={Link} text={code} color={muted} />
    </View>
  );
}
