import type { NavigationProp } from '@react-navigation/native';
import type { ComponentProps } from 'react';
import { Text, View } from 'react-native';
import { initials } from '@/shared/directory';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { Avatar } from '@/ui/Avatar';
import { Page } from '@/ui/Page';
import { Tappable } from '@/ui/Tappable';

/** Marks people who are online. */
const GREEN = '#7FB603';

type PageProps = Omit<ComponentProps<typeof Page>, 'module' | 'lead'> & { showBack?: boolean };

/** The frame of every chat screen: the drawer is always one tap away. */
export const ChatPage = ({ showBack = true, ...page }: PageProps) => (
  <Page fills module="Chat" lead={showBack ? 'both' : 'menu'} {...page} />
);

type TextLinkProps = {
  label: string;
  /** What a screen reader says, where the word alone does not name what is meant. */
  spoken?: string;
  onPress: () => void;
  color?: string;
  testID?: string;
};

/** A word that does something. */
export function TextLink({ label, spoken = label, onPress, color, testID }: TextLinkProps) {
  const { link } = useCalPalette();
  return (
    <Tappable
      label={spoken}
      testID={testID}
      onPress={onPress}
      style={{ justifyContent: 'center', height: 44, paddingHorizontal: 5 }}
    >
      <Text style={{ ...typography.detail, fontWeight: '700', color: color ?? link }}>{label}</Text>
    </Tappable>
  );
}

/** Somebody's initials, with a green dot while they are online. */
export function PersonMark({ name, size = 44, online = false }: { name?: string; size?: number; online?: boolean }) {
  const palette = useCalPalette();
  const dot = Math.max(9, size / 4);
  return (
    <View>
      <Avatar letters={initials(name)} background={palette.sel} color={palette.text} size={size} />
      {online && (
        <View
          style={{
            position: 'absolute',
            right: -1,
            bottom: -1,
            width: dot,
            height: dot,
            borderRadius: dot / 2,
            borderWidth: 1.5,
            borderColor: palette.bg,
            backgroundColor: GREEN,
          }}
        />
      )}
    </View>
  );
}

/** Reaches the other modules. */
export type Suite = Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate'>;

export const openMeetHome = (suite: Suite) => suite.navigate('meet', { screen: 'MeetHome', pop: true });
