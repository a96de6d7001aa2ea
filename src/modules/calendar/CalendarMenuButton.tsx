import Menu from 'lucide-react-native/icons/menu';

import { IconButton } from '@/ui/IconButton';

/** Opens the calendar's own menu. */
export const CalendarMenuButton = ({ onPress }: { onPress: () => void }) => (
  <IconButton framed icon={Menu} label="Calendar menu" testID="calendar-menu" onPress={onPress} />
);
