/*
 * Asks for a work email, requests a reset link and then puts the server's answer in place of the
 * form. The answer alone decides what is shown: while it is unset the form stays, and once it is
 * set its outcome picks the subtitle and the text. A request that fails leaves it unset, so the
 * person keeps the form and what was typed, and can try again.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { useAloud } from '@/platform/aloud/useAloud';
import type { ForgotPasswordResult } from '@/shared/session';
import { colors, spacing, typography } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { useAction } from '@/ui/loading/useAction';
import { usePrimaryColor } from '@/ui/page/useBrandColor';

import { WorkEmailField } from './Fields';
import { RecoveryPage } from './RecoveryPage';
import { ErrorText, Paragraph } from './Texts';

/**
 * Stands as the subtitle before there is an answer and again for the outcome "unknown", so the
 * subtitle does not change in that case.
 */
const ANNOUNCEMENT = 'We’ll email a reset link to your alternative email.';

/** What the person reads once the server has answered. */
const OUTCOMES = {
  sent: {
    subtitle: 'Check your alternative email.',
    // The email comes first because the texts are all called with the same two arguments, though
    // this one does not use it. Without a hint the brackets disappear along with it.
    body: (_: string, hint?: string) =>
      `If that account has a recovery address${hint ? ` (${hint})` : ''}, a reset link is on its way. Open it on this device or a browser to choose a new password. The link is not sent to your work mailbox.`,
  },
  no_recovery_email: {
    subtitle: 'No recovery email on file.',
    body: () =>
      'This account has no alternative email on file, so we can’t send a self-service reset. Contact your domain administrator and ask them to reset your password from Admin → Users.',
  },
  unknown: {
    subtitle: ANNOUNCEMENT,
    body: (email: string) =>
      `If an account exists for ${email} with a recovery email, a reset link is on its way. Otherwise contact your domain administrator.`,
  },
};

export function ForgotPasswordScreen() {
  const primary = usePrimaryColor();
  const [email, setEmail] = useState('');
  const [answer, setAnswer] = useState<ForgotPasswordResult>();
  // The outcome is the key into the table, so a further kind of outcome needs an entry there.
  const outcome = answer && OUTCOMES[answer.outcome];
  const told = outcome ? outcome.body(email, answer?.sentToHint) : null;
  // Called on each render, as hooks must be, with null until there is an answer to read.
  useAloud(told);

  const request = useAction(async () => {
    // Throwing ends the action before the server is called. Spaces alone count as empty, but the
    // trimmed text serves only this test: the request carries the email as typed.
    if (!email.trim()) throw new Error('Enter your work email.');
    setAnswer(await apiClient.forgotPassword(email));
  }, 'Could not request reset.');

  return (
    <RecoveryPage greeting="Reset password" title="Forgot password" subtitle={outcome?.subtitle ?? ANNOUNCEMENT}>
      {told ? (
        <Paragraph role="status">{told}</Paragraph>
      ) : (
        <>
          <View style={styles.request}>
            <WorkEmailField
              value={email}
              onChangeText={setEmail}
              submitBehavior="submit"
              onSubmitEditing={request.run}
              editable={!request.running}
            />
            <Text style={styles.hint}>
              The link is sent to the alternative email from account creation—not your work mailbox.
            </Text>
            <ErrorText text={request.error} />
          </View>
          <Button
            title={request.running ? 'Sending…' : 'Send reset link'}
            color={primary}
            loading={request.running}
            onPress={request.run}
          />
        </>
      )}
    </RecoveryPage>
  );
}

const styles = StyleSheet.create({
  request: { gap: spacing.sm },
  hint: { ...typography.caption, lineHeight: 17, color: colors.muted },
});
