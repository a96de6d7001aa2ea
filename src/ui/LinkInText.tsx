import { type StyleProp, Text, type TextStyle } from 'react-native';

import { pressedByKeys } from '@/platform/keys/pressKeys';

type Props = { title: string; style: StyleProp<TextStyle>; onPress: () => void };

/** Words in the middle of a sentence that lead somewhere. */
export const LinkInText = ({ title, style, onPress }: Props) => (
  <Text role="link" style={style} onPress={onPress} {...pressedByKeys('link', onPress)}>
    {title}
  </Text>
);
