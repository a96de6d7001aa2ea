import { type DrawerContentComponentProps, DrawerContentScrollView } from '@react-navigation/drawer';
import { useRef, useState } from 'react';
import { type LayoutRectangle, type ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAuthStore } from '@/session/auth.store';
import { isAdminUser } from '@/shared/session';
import { colors, spacing } from '@/theme/tokens';

import { BrandHero } from './brand/BrandHero';
import { PoweredByFooter } from './brand/PoweredByFooter';
import { DrawerFooter } from './DrawerFooter';
import { DrawerRow } from './DrawerRow';
import { DrawerSubmenu } from './DrawerSubmenu';
import { isSubActive, navigateTo } from './entries';
import { defaultSubmenu, mobileModulesForUser } from './mobileModules';
import { moduleIcon } from './moduleIcons';

export function AppDrawerContent(props: DrawerContentComponentProps) {
  const { state, navigation } = props;
  const user = useAuthStore((s) => s.user);
  const isCustom = useAuthStore((s) => s.brand.isCustom);
  const [isOnSubmenu, setOnSubmenu] = useState(false);
  const list = useRef<ScrollView>(null);
  const listHeight = useRef(0);
  const { top } = useSafeAreaInsets();
  const openModule = state.routeNames[state.index];
  const modules = mobileModulesForUser(isAdminUser(user?.roles)).filter(
    ({ key }) => user?.accessibleModuleKeys?.includes(key) ?? true,
  );

  /** Keeps the open module in view with its whole menu, and as much above it as there is room for. */
  const reveal = ({ y, height }: LayoutRectangle) => {
    const below = Math.max(0, y + height + spacing.sm - listHeight.current);
    if (listHeight.current) list.current?.scrollTo({ y: Math.min(y, below), animated: false });
  };

  return (
    <View style={[styles.drawer, { paddingTop: top }]}>
      <Person />
      <DrawerContentScrollView
        {...props}
        ref={list}
        testID="drawer-scroll"
        onLayout={({ nativeEvent }) => {
          listHeight.current = nativeEvent.layout.height;
        }}
        scrollEnabled={!isOnSubmenu}
        contentContainerStyle={styles.list}
      >
        {modules.map((module) => (
          <View
            key={module.key}
            onLayout={({ nativeEvent }) => module.prefix === openModule && reveal(nativeEvent.layout)}
          >
            <DrawerRow
              label={module.label}
              icon={moduleIcon(module.icon)}
              testID={`drawer-${module.prefix}`}
              active={module.prefix === openModule}
              onPress={() => navigateTo(navigation, module, defaultSubmenu(module))}
            />
            {module.prefix === openModule && (
              <DrawerSubmenu
                module={module}
                isActive={(entry, choice) => isSubActive(state, choice, module, entry)}
                onOpen={(entry) => navigateTo(navigation, module, entry)}
                onTouch={setOnSubmenu}
              />
            )}
          </View>
        ))}
      </DrawerContentScrollView>
      {isCustom && <PoweredByFooter compact style={styles.poweredBy} />}
      <DrawerFooter />
    </View>
  );
}

/** The signed-in person, under the brand of the organisation. */
function Person() {
  const user = useAuthStore((s) => s.user);
  const brand = useAuthStore((s) => s.brand);
  const domain = brand.isCustom ? brand.domain : undefined;
  return (
    <BrandHero
      brand={brand}
      logoHeight={brand.isCustom ? 36 : 30}
      title={user?.fullName || user?.email}
      subtitle={user?.fullName ? user.email : domain}
      contentStyle={styles.person}
    />
  );
}

const styles = StyleSheet.create({
  drawer: { flex: 1, backgroundColor: colors.card },
  person: { paddingVertical: spacing.lg },
  list: { paddingTop: spacing.sm, paddingBottom: spacing.sm, paddingStart: spacing.md, paddingEnd: spacing.md },
  poweredBy: { paddingBottom: spacing.md, borderTopWidth: 0 },
});
