import Menu from 'lucide-react-native/icons/menu';
import type { ReactNode } from 'react';

import { BarFrame } from '@/ui/BarFrame';
import { IconButton } from '@/ui/IconButton';

type Props = { subtitle: string; onMenu: () => void; children?: ReactNode };

/** The head of the calendar's screens: its button opens the calendar's own menu. */
export const CalendarBar = ({ subtitle, onMenu, children }: Props) => (
  <BarFrame
    title="Calendar"
    subtitle={subtitle}
    button={<IconButton icon={Menu} label="Calendar menu" testID="calendar-menu" onPress={onMenu} />}
  >
    {children}
  </BarFrame>
);
