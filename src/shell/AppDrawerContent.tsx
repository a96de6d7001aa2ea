import { type DrawerContentComponentProps, DrawerContentScrollView } from '@react-navigation/drawer';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useMailStore } from '@/modules/mail/mail.store';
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
  const mailFolder = useMailStore((s) => s.folder);
  const [isOnSubmenu, setOnSubmenu] = useState(false);
  const { top } = useSafeAreaInsets();
  const openModule = state.routeNames[state.index];
  const modules = mobileModulesForUser(isAdminUser(user?.roles)).filter(
    ({ key }) => user?.accessibleModuleKeys?.includes(key) ?? true,
  );

  return (
    <View style={[styles.drawer, { paddingTop: top }]}>
      <Person />
      <DrawerContentScrollView
        {...props}
        testID="drawer-scroll"
        scrollEnabled={!isOnSubmenu}
        contentContainerStyle={styles.list}
      >
        {modules.map((module) => (
          <View key={module.key}>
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
                isActive={(entry) => isSubActive(state, mailFolder, module, entry)}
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
  poweredBy: { borderTopWidth: 0 },
});
