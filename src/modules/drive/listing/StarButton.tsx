import Star from 'lucide-react-native/icons/star';

import type { DriveNode } from '@/shared/drive';
import { useCalPalette } from '@/theme/appearance.store';
import { IconButton } from '@/ui/IconButton';

export function StarButton({ node: { starred }, onPress }: { node: DriveNode; onPress: () => void }) {
  const { accent, muted } = useCalPalette();
  return (
    <IconButton
      icon={Star}
      label={starred ? 'Unstar' : 'Star'}
      color={starred ? accent : muted}
      filled={starred}
      onPress={onPress}
    />
  );
}
