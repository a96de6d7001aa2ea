import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { PlainField } from '@/ui/PlainField';

import { isMeetJoinCode, joinCodeHint } from './format';
import { Card, GoldButton } from './kit';

type Props = { code: string; onChange: (code: string) => void; disabled: boolean; onJoin: () => void };

export function JoinCard({ code, onChange, disabled, onJoin }: Props) {
  const styles = useStyles();
  return (
    <Card>
      <Text style={styles.title}>Join with a code</Text>
      <Text style={styles.text}>Type a meeting code or paste a link.</Text>
      <Kicker text="Meeting code" />
      <View style={styles.row}>
        <View style={styles.field}>
          <PlainField
            accessibilityLabel="Meeting code"
            placeholder="abc-defg-hij"
            autoCorrect={false}
            editable={!disabled}
            value={code}
            onChangeText={onChange}
          />
        </View>
        <GoldButton title="Join" disabled={disabled || !isMeetJoinCode(code)} onPress={onJoin} />
      </View>
      <Text style={styles.hint}>{joinCodeHint(code)}</Text>
    </Card>
  );
}

const useStyles = paletteStyles((c) => ({
  title: { fontSize: 17, fontWeight: '700', color: c.text },
  text: { fontSize: 15, lineHeight: 22, color: c.text2 },
  row: { flexDirection: 'row', gap: spacing.sm },
  field: { flex: 1 },
  hint: { fontSize: 13, color: c.muted },
}));
