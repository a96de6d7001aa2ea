import Star from 'lucide-react-native/icons/star';

import { useCalPalette } from '@/theme/appearance.store';

import { IconButton } from './IconButton';

type Props = { starred: boolean; of: string; onPress: () => void };

export function StarButton({ starred, of, onPress }: Props) {
  const { accent, muted } = useCalPalette();
  return (
    <IconButton
      icon={Star}
      label={starred ? 'Unstar' : 'Star'}
      of={of}
      color={starred ? accent : muted}
      filled={starred}
      onPress={onPress}
    />
  );
}
