/*
 * Takes a new password twice, sends it to the server with the token and then calls onDone, which
 * leaves the next step to the parent. The checks are worked out anew on each render from the two
 * texts, so the messages, the button and the return key agree with each other. One flag shows or
 * hides both passwords together, and only the first field has the eye for it.
 */
import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { apiClient } from '@/api/client';
import { spacing, typography } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { Field } from '@/ui/forms/Field';
import { useAction } from '@/ui/loading/useAction';
import { usePrimaryColor } from '@/ui/page/useBrandColor';

import { PasswordField } from './Fields';
import { Label } from './Label';
import { ErrorText } from './Texts';

/**
 * Feeds the check, the placeholder and the message, so the three name the same length.
 */
const LEAST = 10;

export function NewPasswordForm({ token, email, onDone }: { token: string; email?: string; onDone: () => void }) {
  const primary = usePrimaryColor();
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [shown, setShown] = useState(false);
  const isShort = password.length < LEAST;
  const isEqual = password === confirmation;
  // Two empty fields are equal but too short, so the button starts out disabled. Nine matching
  // characters still fail, and ten pass.
  const fits = !isShort && isEqual;
  const second = useRef<TextInput>(null);

  // The parent hears of success only after the server has accepted the password. If the call
  // fails, onDone is skipped and both fields keep their text for another try.
  const update = useAction(async () => {
    await apiClient.resetPassword(token, password);
    onDone();
  }, 'Could not reset password.');

  // Each message waits until its own field has text, so an untouched form shows none. The return
  // key of the second field does not pass through the button, so it has to test fits itself.
  // Editing the first password after the second brings up the mismatch at once, as both are
  // compared on each render.
  return (
    <>
      <View style={styles.fields}>
        {email && <Account email={email} />}
        <PasswordField
          label="New password"
          value={password}
          onChangeText={setPassword}
          placeholder={`At least ${LEAST} characters`}
          autoComplete="new-password"
          textContentType="newPassword"
          shown={shown}
          onToggle={() => setShown(!shown)}
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => second.current?.focus()}
          error={password && isShort ? `Password must be at least ${LEAST} characters.` : null}
        />
        <PasswordField
          label="Confirm password"
          ref={second}
          value={confirmation}
          onChangeText={setConfirmation}
          placeholder="Re-enter password"
          autoComplete="new-password"
          textContentType="newPassword"
          shown={shown}
          returnKeyType="go"
          submitBehavior="submit"
          onSubmitEditing={() => fits && update.run()}
          error={confirmation && !isEqual ? 'Passwords do not match.' : null}
        />
        <ErrorText text={update.error} />
      </View>
      <Button
        title={update.running ? 'Updating…' : 'Update password'}
        color={primary}
        loading={update.running}
        disabled={!fits}
        onPress={update.run}
      />
    </>
  );
}

/** A field that cannot be changed, so that a password manager learns whose the new password is. */
const Account = ({ email }: { email: string }) => (
  <View style={styles.account}>
    <Label>Account</Label>
    <Field
      accessibilityLabel="Account"
      value={email}
      editable={false}
      autoComplete="username"
      textContentType="username"
      style={styles.email}
    />
  </View>
);

const styles = StyleSheet.create({
  fields: { gap: spacing.md },
  account: { gap: spacing.xs },
  email: { borderRadius: 10, borderWidth: StyleSheet.hairlineWidth, ...typography.detail },
});
