/*
 * Draws the labelled email and password fields that the sign-in and recovery forms share. Each
 * gives its visible label and its field the same words, and spreads the caller's props after its
 * own defaults, so that the caller's values win. Whether a password can be read is state of the
 * caller, which also changes it when the eye is pressed.
 */
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import { StyleSheet, View } from 'react-native';

import { colors, spacing } from '@/theme/tokens';
import { Field, type FieldProps } from '@/ui/forms/Field';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

import { Label } from './Label';

/**
 * Callers cannot pass this label, because it has to match the visible one.
 */
type Props = Omit<FieldProps, 'accessibilityLabel'>;

export const WorkEmailField = (props: Props) => (
  <View style={styles.field}>
    <Label>Work email</Label>
    <Field
      accessibilityLabel="Work email"
      placeholder="you@company.test"
      keyboardType="email-address"
      autoComplete="email"
      textContentType="username"
      autoCorrect={false}
      {...props}
    />
  </View>
);

type PasswordProps = Props & {
  label: string;
  /** Whether the text can be read. */
  shown: boolean;
  /** Gives the field an eye, which shows and hides the text. */
  onToggle?: () => void;
};

export const PasswordField = ({ label, shown, onToggle, ...props }: PasswordProps) => (
  <View style={styles.field}>
    <Label>{label}</Label>
    <View>
      <Field
        accessibilityLabel={label}
        secureTextEntry={!shown}
        autoCorrect={false}
        style={onToggle && styles.besideEye}
        {...props}
      />
      {onToggle && (
        <Tappable label={shown ? 'Hide password' : 'Show password'} onPress={onToggle} style={styles.eye}>
          <Icon icon={shown ? EyeOff : Eye} color={colors.muted} size={20} />
        </Tappable>
      )}
    </View>
  </View>
);

/**
 * The eye is 48 wide, its 20 of icon between two paddings of 14, and besideEye keeps the same 48
 * free so that long text does not run beneath it.
 */
const styles = StyleSheet.create({
  field: { gap: spacing.xs },
  besideEye: { paddingRight: 48 },
  eye: { position: 'absolute', top: 0, right: 0, padding: 14 },
});
