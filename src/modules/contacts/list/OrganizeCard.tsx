import { View } from 'react-native';

import { spacing } from '@/theme/tokens';
import type { IconShape } from '@/ui/Icon';
import { TextLink } from '@/ui/TextLink';

import { InfoCard } from '../InfoCard';

type Props = { icon: IconShape; color: string; title: string; body: string; link?: string; onPress: () => void };

/** A suggestion for the address book, and where it leads. */
export const OrganizeCard = ({ color, link, onPress, ...about }: Props) => (
  <InfoCard color={color} tint={`${color}33`} {...about}>
    {link && (
      <View style={{ paddingTop: spacing.sm }}>
        <TextLink inline title={link} onPress={onPress} />
      </View>
    )}
  </InfoCard>
);
