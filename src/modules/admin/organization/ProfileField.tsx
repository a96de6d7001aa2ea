import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import type { FieldProps } from '@/ui/forms/Field';
import { PlainField } from '@/ui/forms/PlainField';
import { Tappable } from '@/ui/Tappable';

type Captions = { label: string; hint?: string };

type FactProps = Captions & {
  /** Whether a control shows the fact and says the name by itself. */
  isControl?: boolean;
  children: ReactNode;
};

/** A fact of the profile under its name. */
export function ProfileFact({ label, hint, isControl, children }: FactProps) {
  const styles = useStyles();
  return (
    <View style={styles.fact}>
      <Text aria-hidden={isControl} style={styles.label}>
        {label}
      </Text>
      {hint && <Text style={styles.hint}>{hint}</Text>}
      {children}
    </View>
  );
}

export const ProfileField = ({ label, hint, ...field }: Captions & Omit<FieldProps, 'accessibilityLabel'>) => (
  <ProfileFact isControl label={label} hint={hint}>
    <PlainField accessibilityLabel={label} autoCapitalize="sentences" autoCorrect={false} {...field} />
  </ProfileFact>
);

type PickProps = Captions & { text: string; isEmpty: boolean; testID: string; onPress: () => void };

/** A fact that is picked from a list. */
export function PickField({ label, hint, text, isEmpty, testID, onPress }: PickProps) {
  const styles = useStyles();
  return (
    <ProfileFact isControl label={label} hint={hint}>
      <Tappable label={`${label}: ${text}`} testID={testID} onPress={onPress} style={styles.pick}>
        <Text numberOfLines={1} style={[styles.picked, isEmpty && styles.empty]}>
          {text}
        </Text>
      </Tappable>
    </ProfileFact>
  );
}

const useStyles = paletteStyles((c) => ({
  fact: { gap: 6 },
  label: { fontSize: 11, fontWeight: '700', letterSpacing: 0.6, textTransform: 'uppercase', color: c.muted },
  hint: { ...typography.caption, lineHeight: 17, color: c.muted },
  pick: {
    justifyContent: 'center',
    minHeight: 46,
    paddingHorizontal: 14,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.input,
  },
  picked: { ...typography.body, color: c.text },
  empty: { color: c.muted },
}));
