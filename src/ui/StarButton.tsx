import Star from 'lucide-react-native/icons/star';

import { useCalPalette } from '@/theme/appearance.store';

import { IconButton } from './IconButton';

export function StarButton({ starred, onPress }: { starred: boolean; onPress: () => void }) {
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
