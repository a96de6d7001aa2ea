import { DrawerActions, useNavigation } from '@react-navigation/native';
import Menu from 'lucide-react-native/icons/menu';

import { IconButton } from '@/ui/IconButton';

/** Opens the drawer. */
export function MenuButton({ label = 'Open menu' }: { label?: string }) {
  const navigation = useNavigation();
  const open = () => navigation.dispatch(DrawerActions.openDrawer());
  return <IconButton framed icon={Menu} label={label} testID="open-menu" onPress={open} />;
}
