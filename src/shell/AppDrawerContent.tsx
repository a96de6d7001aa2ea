import type { DrawerContentComponentProps } from '@react-navigation/drawer';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type LayoutRectangle, type ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useSides } from '@/platform/sides';
import { DrawerContentScrollView } from '@/platform/standIns/drawerNavigator';
import { onSwipe } from '@/platform/ways/onSwipe';
import { useAuthStore } from '@/session/auth.store';
import { hasModule, isAdminUser } from '@/shared/session';
import { colors, spacing } from '@/theme/tokens';
import { useIsSideways } from '@/ui/page/useIsSideways';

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
  const [listHeight, setListHeight] = useState(0);
  const [place, setPlace] = useState<LayoutRectangle>();
  // On a phone held sideways the brand and the person scroll with the modules, which need the room.
  const isSideways = useIsSideways();
  const { top } = useSafeAreaInsets();
  const { left } = useSides();
  const openModule = state.routeNames[state.index];
  const modules = mobileModulesForUser(isAdminUser(user?.roles)).filter(({ key }) => !user || hasModule(user, key));

  /** Keeps the open module in view with its whole menu, and as much above it as there is room for. */
  useEffect(() => {
    if (!place || !listHeight) return;
    const below = Math.max(0, place.y + place.height + spacing.sm - listHeight);
    list.current?.scrollTo({ y: Math.min(place.y, below), animated: false });
  }, [place, listHeight]);

  const follow = useEffectEvent((to: 'left' | 'right') =>
    to === 'right' ? navigation.openDrawer() : navigation.closeDrawer(),
  );
  useEffect(() => onSwipe((to) => follow(to)), []);

  const poweredBy = isCustom && <PoweredByFooter compact style={styles.poweredBy} />;

  return (
    <View style={[styles.drawer, { paddingTop: top, paddingLeft: left }]}>
      {!isSideways && <Person />}
      <DrawerContentScrollView
        {...props}
        ref={list}
        testID="drawer-scroll"
        onLayout={({ nativeEvent }) => setListHeight(nativeEvent.layout.height)}
        scrollEnabled={!isOnSubmenu}
        contentContainerStyle={styles.list}
      >
        {isSideways && (
          <View style={styles.scrolled}>
            <Person />
          </View>
        )}
        {modules.map((module) => (
          <View
            key={module.key}
            onLayout={({ nativeEvent }) => module.prefix === openModule && setPlace(nativeEvent.layout)}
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
                listHeight={listHeight}
                isActive={(entry, choice) => isSubActive(state, choice, module, entry)}
                onOpen={(entry) => navigateTo(navigation, module, entry)}
                onTouch={setOnSubmenu}
              />
            )}
          </View>
        ))}
        {isSideways && poweredBy}
      </DrawerContentScrollView>
      {!isSideways && poweredBy}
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
  scrolled: { marginTop: -spacing.sm, marginHorizontal: -spacing.md, marginBottom: spacing.sm },
  list: { paddingTop: spacing.sm, paddingBottom: spacing.sm, paddingStart: spacing.md, paddingEnd: spacing.md },
  poweredBy: { paddingBottom: spacing.md, borderTopWidth: 0 },
});
