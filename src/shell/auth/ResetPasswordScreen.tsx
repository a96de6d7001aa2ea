/*
 * Lets a person with a reset link or a temporary password choose a new password. Without a token
 * it reports a dead link at once; with one, it asks the server about the token first and shows the
 * form only if that is valid. Once the form reports success, a confirmation replaces it and the
 * sign-in follows after 1.6 seconds.
 */
import { useEffect, useState } from 'react';

import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';

import { NewPasswordForm } from './NewPasswordForm';
import { RecoveryPage } from './RecoveryPage';
import { type AuthScreenProps, useAuthNavigation } from './routes';
import { ErrorText, LinkText, Paragraph } from './Texts';

/**
 * "missing" is set by the screen itself, while other reasons arrive with the server's answer. A
 * reason without an entry gets the general text in DeadLink.
 */
const FAULTS: Record<string, string> = {
  missing: 'This link is missing its security token.',
  used: 'This link has already been used. Request a new reset.',
  expired: 'This link has expired. Request a new reset.',
  disabled: 'Your account is disabled. Ask an administrator.',
};

export function ResetPasswordScreen({ route, navigation }: AuthScreenProps<'ResetPassword'>) {
  // A token of nothing but spaces becomes empty and is treated like a missing one.
  const token = route.params?.token?.trim();
  const [done, setDone] = useState(false);
  const why = route.params?.temporary ? 'Your password was a temporary one.' : 'This link can only be used once.';

  useEffect(() => {
    if (!done) return;
    const timer = setTimeout(() => navigation.popTo('Login'), 1600);
    // Leaving before the time is up cancels the timer, so it cannot navigate again later.
    return () => clearTimeout(timer);
  }, [done, navigation]);

  // The token is also the key of CheckedLink, so another token starts a fresh check and an empty
  // form.
  return (
    <RecoveryPage
      greeting="Choose a new password"
      title="New password"
      subtitle={done ? 'Password updated. Redirecting to sign in…' : why}
    >
      {done ? (
        <Paragraph>You can now sign in with your new password.</Paragraph>
      ) : token ? (
        <CheckedLink key={token} token={token} onDone={() => setDone(true)} />
      ) : (
        <DeadLink reason="missing" />
      )}
    </RecoveryPage>
  );
}

function CheckedLink({ token, onDone }: { token: string; onDone: () => void }) {
  const { loading, data } = useLoaded(['reset link', token], () => apiClient.resetPasswordStatus(token), '');
  if (loading) return <Paragraph>Checking link…</Paragraph>;
  if (data?.valid) return <NewPasswordForm token={token} email={data.email} onDone={onDone} />;
  // Without any data there is no reason either, and the general text appears.
  return <DeadLink reason={data?.reason} />;
}

/**
 * Offers no new link for a disabled account, whose message points to an administrator instead.
 */
function DeadLink({ reason = '' }: { reason?: string }) {
  const navigation = useAuthNavigation();
  return (
    <>
      <ErrorText text={FAULTS[reason] ?? 'This link is invalid. Request a new password reset.'} />
      {reason !== 'disabled' && (
        <LinkText title="Request a new reset link" onPress={() => navigation.popTo('ForgotPassword')} />
      )}
    </>
  );
}
