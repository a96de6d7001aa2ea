import { useSyncExternalStore } from 'react';
import { ScrollView, useWindowDimensions } from 'react-native';

import type { ModuleDef, ModuleSubmenu } from '@/shared/modules';

import { DrawerRow } from './DrawerRow';
import { menuOf, visibleSubmenus } from './entries';
import { submenuIcon } from './moduleIcons';
import { submenuHeight } from './submenuHeight';

type Props = {
  module: ModuleDef;
  /** The height of the list around the entries. */
  listHeight: number;
  isActive: (entry: ModuleSubmenu, choice: string) => boolean;
  onOpen: (entry: ModuleSubmenu) => void;
  /** Is called when a finger has come down on the entries, or has left them. */
  onTouch: (touching: boolean) => void;
};

const NONE = { subscribe: () => () => {}, get: () => '' };

/** The entries of the open module. They scroll by themselves, so that the other modules stay within reach. */
export function DrawerSubmenu({ module, listHeight, isActive, onOpen, onTouch }: Props) {
  const { subscribe, get } = menuOf(module).choice ?? NONE;
  const choice = useSyncExternalStore(subscribe, get);
  const entries = visibleSubmenus(module, choice);
  const maxHeight = submenuHeight(entries.length, useWindowDimensions().height, listHeight);
  return (
    <ScrollView
      testID="drawer-submenu"
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      onTouchStart={() => onTouch(maxHeight !== undefined)}
      onTouchEnd={() => onTouch(false)}
      onTouchCancel={() => onTouch(false)}
      style={{ maxHeight }}
    >
      {entries.map((entry) => (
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
