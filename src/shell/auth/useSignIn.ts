import { useEffect, useState } from 'react';

import { isRefused } from '@/api/errors';
import { storage } from '@/api/storage';
import { useAuthStore } from '@/session/auth.store';
import { useAction } from '@/ui/loading/useAction';

import { useAuthNavigation } from './routes';

/** What the sign-in form holds. It starts with what the person chose to have remembered. */
export function useSignIn() {
  const navigation = useAuthNavigation();
  const login = useAuthStore((s) => s.login);
  const clearError = useAuthStore((s) => s.clearError);
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [remember, setRemember] = useState(true);
  const [recalled, setRecalled] = useState(false);

  useEffect(() => {
    let open = true;
    Promise.all([storage.getRememberMe(), storage.getRememberedEmail()]).then(([remembered, lastEmail]) => {
      if (!open) return;
      setRemember(remembered);
      if (remembered && lastEmail) setEmail(lastEmail);
      setRecalled(true);
    });
    return () => {
      open = false;
    };
  }, []);

  /** The store holds why it has failed. A temporary password is the token with which people choose their own. */
  const onRefused = (failure: unknown) => {
    if (!isRefused(failure, 'choose-password')) return;
    clearError();
    setPassword('');
    navigation.navigate('ResetPassword', { token: password, temporary: 'yes' });
  };
  const { run, running: busy } = useAction(() => login(email, password, remember).catch(onRefused), '');
  const signIn = () => {
    clearError();
    if (email.trim() && password) run();
    else useAuthStore.setState({ error: 'Enter your work email and password.' });
  };

  return { email, setEmail, password, setPassword, remember, setRemember, recalled, busy, signIn };
}
