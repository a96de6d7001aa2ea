import { Text, type TextProps } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';

type Props = Pick<TextProps, 'numberOfLines' | 'selectable' | 'testID'> & {
  text: string;
  /** The whole style, where it is not that of a card's name. */
  style?: TextProps['style'];
};

/** A heading: the name of a card or a part of a page. */
export function Heading({ text, style, ...props }: Props) {
  const palette = useCalPalette();
  const look = style ?? { ...typography.heading, flexShrink: 1, color: palette.text };
  return (
    <Text role="heading" aria-level={2} style={look} {...props}>
      {text}
    </Text>
  );
}
