import Image from 'lucide-react-native/icons/image';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { HUES } from '@/theme/palettes';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Icon } from '@/ui/Icon';
import { Panel } from '@/ui/Panel';
import { Pill } from '@/ui/Pill';

const COLOR = HUES.red;

export function SoonCard() {
  const styles = useStyles();
  return (
    <Panel>
      <View style={styles.tile}>
        <Icon icon={Image} color={COLOR} size={24} />
      </View>
      <Heading text="Photos" />
      <Text style={styles.body}>
        Library, albums and shared photos appear in the menu. The screens behind them are placeholders, so there is
        nothing to show yet.
      </Text>
      <View style={styles.pill}>
        <Pill text="Not built yet" tone="note" />
      </View>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 50,
    height: 50,
    borderRadius: 14,
    backgroundColor: `${COLOR}22`,
  },
  body: { ...typography.text, lineHeight: 22, color: c.text2 },
  pill: { flexDirection: 'row' },
}));
