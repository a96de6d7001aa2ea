import { View } from 'react-native';
import { Path, Svg } from 'react-native-svg';

import { qrMatrix } from '@/shared/basics/qr';

import { QR_SIZE, qrPath } from './qrPath';

/** The QR code of a text. It is dark on white in both appearances, so that every camera reads it. */
export const QrMark = ({ text }: { text: string }) => (
  <View role="img" aria-label="QR code" style={{ alignSelf: 'flex-start', backgroundColor: '#fff' }}>
    <Svg width={QR_SIZE} height={QR_SIZE} viewBox={`0 0 ${QR_SIZE} ${QR_SIZE}`} aria-hidden>
      <Path d={qrPath(qrMatrix(text))} fill="#0e1630" />
    </Svg>
  </View>
);
