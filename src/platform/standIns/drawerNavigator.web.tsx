import type {
  DrawerContentComponentProps,
  DrawerNavigationEventMap,
  DrawerNavigationOptions,
  DrawerNavigatorProps,
} from '@react-navigation/drawer';
import {
  createNavigatorFactory,
  type DrawerActionHelpers,
  type DrawerNavigationState,
  DrawerRouter,
  type DrawerRouterOptions,
  type ParamListBase,
  useNavigationBuilder,
} from '@react-navigation/native';
import { createContext, use, useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';

import { catchBack } from '@/platform/ways/catchBack';

import { Layer } from './Layer.web';

const DrawerStatus = createContext<'open' | 'closed'>('closed');

/** One screen at a time, and a drawer that slides over it. */
function DrawerNavigator({ drawerContent, ...props }: DrawerNavigatorProps) {
  const { state, descriptors, navigation, render } = useNavigationBuilder<
    DrawerNavigationState<ParamListBase>,
    DrawerRouterOptions,
    DrawerActionHelpers<ParamListBase>,
    DrawerNavigationOptions,
    DrawerNavigationEventMap
  >(DrawerRouter, props);
  const status = state.history.findLast((entry) => entry.type === 'drawer')?.status ?? state.default;
  const isOpen = status === 'open';
  const onBack = useEffectEvent(() => navigation.closeDrawer());
  useEffect(() => (isOpen ? catchBack(() => onBack(), 'Escape') : undefined), [isOpen]);

  const front = state.routes[state.index]?.key ?? '';
  const [opened, setOpened] = useState([front]);
  if (!opened.includes(front)) setOpened([...opened, front]);
  const { drawerStyle, overlayColor } = descriptors[front]?.options ?? {};

  return render(
    <DrawerStatus value={status}>
      <Layer name="Menu" isInFront={isOpen} style={[styles.drawer, slide, drawerStyle, isOpen && styles.open]}>
        {drawerContent?.({ state, descriptors, navigation })}
      </Layer>
      {state.routes
        .filter(({ key }) => opened.includes(key))
        .map(({ key }) => (
          <Layer
            key={key}
            isInFront={!isOpen && key === front}
            style={[StyleSheet.absoluteFill, key !== front && { display: 'none' }]}
          >
            {descriptors[key]?.render()}
          </Layer>
        ))}
      <button
        type="button"
        aria-label="Close drawer"
        aria-hidden={!isOpen}
        disabled={!isOpen}
        onClick={navigation.closeDrawer}
        style={{ ...shade, background: overlayColor, ...(!isOpen && { opacity: 0, visibility: 'hidden' }) }}
      />
    </DrawerStatus>,
  );
}

const slide: object = { transition: 'transform 0.3s' };
// Until the drawer is out of sight, the shade keeps further taps from what lies under it.
const shade = { position: 'absolute', inset: 0, border: 0, transition: 'opacity 0.3s, visibility 0.3s' } as const;

const styles = StyleSheet.create({
  drawer: {
    position: 'absolute',
    zIndex: 1,
    top: 0,
    bottom: 0,
    right: '100%',
    maxWidth: '100%',
    borderTopRightRadius: 16,
    borderBottomRightRadius: 16,
  },
  open: { transform: 'translateX(100%)' },
});

export const createDrawerNavigator = createNavigatorFactory(DrawerNavigator);
export const useDrawerStatus = () => use(DrawerStatus);
export const DrawerContentScrollView = ({
  state,
  descriptors,
  navigation,
  ...props
}: ScrollViewProps & DrawerContentComponentProps) => <ScrollView {...props} />;
