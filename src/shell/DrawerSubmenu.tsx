import { ScrollView, useWindowDimensions } from 'react-native';

import { useProductivityMenu } from '@/modules/productivity/menu.store';
import type { ModuleDef, ModuleSubmenu } from '@/shared/modules';

import { DrawerRow } from './DrawerRow';
import { visibleSubmenus } from './mobileModules';
import { submenuIcon } from './moduleIcons';

type Props = {
  module: ModuleDef;
  isActive: (entry: ModuleSubmenu) => boolean;
  onOpen: (entry: ModuleSubmenu) => void;
  /** A finger has come down on the entries, or has left them. */
  onTouch: (touching: boolean) => void;
};

/** The entries of the open module. They scroll by themselves, so that the modules below stay within reach. */
export function DrawerSubmenu({ module, isActive, onOpen, onTouch }: Props) {
  const { height } = useWindowDimensions();
  const hideUnbuilt = useProductivityMenu((s) => s.hideUnbuilt);
  return (
    <ScrollView
      testID="drawer-submenu"
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      onTouchStart={() => onTouch(true)}
      onTouchEnd={() => onTouch(false)}
      onTouchCancel={() => onTouch(false)}
      style={{ maxHeight: Math.max(168, Math.round(height * 0.48)) }}
    >
      {visibleSubmenus(module, hideUnbuilt).map((entry) => (
        <DrawerRow
          key={entry.path}
          label={entry.label}
          icon={submenuIcon(entry)}
          testID={`drawer-${module.prefix}-${entry.path || 'home'}`}
          active={isActive(entry)}
          inner
          onPress={() => onOpen(entry)}
        />
      ))}
    </ScrollView>
  );
}
