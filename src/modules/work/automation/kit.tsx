import { Text } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';

/** What has worked. */
export const Notice = ({ text }: { text: string }) => (
  <Text role="status" style={useStyles().notice}>
    {text}
  </Text>
);

const useStyles = paletteStyles((c) => ({
  notice: { ...typography.text, fontWeight: '600', color: c.dark ? '#6FD39A' : '#1E6B41' },
}));
