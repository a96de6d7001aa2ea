import type { ReactNode } from 'react';
import { Image, type ImageStyle, type StyleProp } from 'react-native';

import { contentHeaders } from '@/session/files';

type Props = { address: string; label: string; style?: StyleProp<ImageStyle>; fallback?: ReactNode };

/** A picture that the server shows only to signed-in people. */
export const ServerImage = ({ address, label, style }: Props): ReactNode => (
  <Image source={{ uri: address, headers: contentHeaders() }} accessibilityLabel={label} style={style} />
);
