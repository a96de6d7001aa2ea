import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Heading } from '@/ui/Heading';

import { isMeetJoinCode, joinCodeHint } from '../format';
import { Card, TextField } from '../kit';

type Props = { code: string; onChange: (code: string) => void; disabled: boolean; onJoin: () => void };

export function JoinCard({ code, onChange, disabled, onJoin }: Props) {
  const styles = useStyles();
  const canJoin = !disabled && isMeetJoinCode(code);
  return (
    <Card>
      <Heading text="Join with a code" style={styles.title} />
      <Text style={styles.text}>Type a meeting code or paste a link.</Text>
      <View style={styles.row}>
        <View style={styles.field}>
          <TextField
            label="Meeting code"
            placeholder="abc-defg-hij"
            autoCapitalize="none"
            returnKeyType="go"
            submitBehavior="submit"
            editable={!disabled}
            value={code}
            onChangeText={onChange}
            onSubmitEditing={() => canJoin && onJoin()}
          />
        </View>
        <AccentButton compact title="Join" disabled={!canJoin} onPress={onJoin} />
      </View>
      <Text style={styles.hint}>{joinCodeHint(code)}</Text>
    </Card>
  );
}

const useStyles = paletteStyles((c) => ({
  title: { fontSize: 17, fontWeight: '700', color: c.text },
  text: { ...typography.text, lineHeight: 22, color: c.text2 },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.sm },
  field: { flex: 1 },
  hint: { ...typography.note, color: c.muted },
}));
