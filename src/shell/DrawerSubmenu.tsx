import { useSyncExternalStore } from 'react';
import { ScrollView, useWindowDimensions } from 'react-native';

import type { ModuleDef, ModuleSubmenu } from '@/shared/modules';

import { DrawerRow } from './DrawerRow';
import { menuOf, visibleSubmenus } from './entries';
import { submenuIcon } from './moduleIcons';

type Props = {
  module: ModuleDef;
  isActive: (entry: ModuleSubmenu, choice: string) => boolean;
  onOpen: (entry: ModuleSubmenu) => void;
  /** A finger has come down on the entries, or has left them. */
  onTouch: (touching: boolean) => void;
};

const NONE = { subscribe: () => () => {}, get: () => '' };

/** The entries of the open module. They scroll by themselves, so that the modules below stay within reach. */
export function DrawerSubmenu({ module, isActive, onOpen, onTouch }: Props) {
  const { height } = useWindowDimensions();
  const { subscribe, get } = menuOf(module).choice ?? NONE;
  const choice = useSyncExternalStore(subscribe, get);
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
      {visibleSubmenus(module, choice).map((entry) => (
        <DrawerRow
          key={entry.path}
          label={entry.label}
          icon={submenuIcon(entry)}
          testID={`drawer-${module.prefix}-${entry.path || 'home'}`}
          active={isActive(entry, choice)}
          inner
          onPress={() => onOpen(entry)}
        />
      ))}
    </ScrollView>
  );
}
