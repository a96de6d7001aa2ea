import type { NavigationProp } from '@react-navigation/native';
import type { ComponentProps } from 'react';
import { View } from 'react-native';

import { initials } from '@/shared/directory';
import { useCalPalette } from '@/theme/appearance.store';
import { HUES } from '@/theme/palettes';
import { Avatar } from '@/ui/Avatar';
import { Page } from '@/ui/page/Page';
import { TextLink } from '@/ui/TextLink';

/** Marks people who are online: beside a large mark in a bright green with a white ring, beside a small one quietly. */
const DOTS = {
  large: { size: 12, color: '#22C55E', ring: '#ffffff' },
  small: { size: 9, color: HUES.green, ring: undefined },
};

type PageProps = Omit<ComponentProps<typeof Page>, 'module' | 'lead'> & { showBack?: boolean };

/** The frame of every chat screen: the drawer is always one tap away. */
export const ChatPage = ({ showBack = true, ...page }: PageProps) => (
  <Page fills module="Chat" lead={showBack ? 'both' : 'menu'} {...page} />
);

/** A word in the bar of a screen. */
export const BarLink = (props: ComponentProps<typeof TextLink>) => (
  <View style={{ paddingHorizontal: 5 }}>
    <TextLink {...props} />
  </View>
);

/** Somebody's initials, with a green dot while they are online. */
export function PersonMark({ name, size = 44, online = false }: { name?: string; size?: number; online?: boolean }) {
  const palette = useCalPalette();
  const dot = size >= 40 ? DOTS.large : DOTS.small;
  return (
    <View>
      <Avatar letters={initials(name)} background={palette.sel} color={palette.text} size={size} />
      {online && (
        <View
          style={{
            position: 'absolute',
            right: -1,
            bottom: -1,
            width: dot.size,
            height: dot.size,
            borderRadius: dot.size / 2,
            borderWidth: 1.5,
            borderColor: dot.ring ?? palette.bg,
            backgroundColor: dot.color,
          }}
        />
      )}
    </View>
  );
}

/** Reaches the other modules. */
export type Suite = Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate'>;

export const openMeetHome = (suite: Suite) => suite.navigate('meet', { screen: 'MeetHome', pop: true });
