import { Text } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { InView } from '@/ui/page/InView';

/** Says that something has worked, and comes into view. */
export const Notice = ({ text }: { text: string }) => (
  <InView of={text}>
    <Text role="status" style={useStyles().notice}>
      {text}
    </Text>
  </InView>
);

const useStyles = paletteStyles((c) => ({
  notice: { ...typography.text, fontWeight: '600', color: c.tones.good.fg },
}));
