import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

type Props = { covered: boolean; style?: StyleProp<ViewStyle>; children: ReactNode };

/**
 * Content with something else over it. It keeps its place and all that is typed; nobody sees it, touches it or gets
 * there by keys.
 */
export const Covered = ({ covered, style, children }: Props) => (
  <View aria-hidden={covered || undefined} style={[style, covered && OUT_OF_REACH]}>
    {children}
  </View>
);

/** The style of covered content. Phones know no `visibility`; in browsers it keeps keys out, and nothing is painted. */
const OUT_OF_REACH: object = { opacity: 0, pointerEvents: 'none', visibility: 'hidden' };
