/*
 * Draws the sign-in page and joins three sources: the form's values and its submission come from
 * useSignIn, the brand and the error from the auth store, and the page itself holds only whether
 * the password can be read. The brand in force decides the greeting, the badge, the logo's height
 * and what stands below the form. A forgotten password leads on to its own screen.
 */
import Check from 'lucide-react-native/icons/check';
import { useRef, useState } from 'react';
import { StyleSheet, Text, type TextInput, View } from 'react-native';

import { PLATFORM_BRAND } from '@/api/config';
import { useAuthStore } from '@/session/auth.store';
import { colors, spacing, typography } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { usePrimaryColor } from '@/ui/page/useBrandColor';
import { Tappable } from '@/ui/Tappable';

import { BrandLogo } from '../brand/BrandLogo';
import { PoweredByFooter } from '../brand/PoweredByFooter';
import { BrandedPage } from './BrandedPage';
import { PasswordField, WorkEmailField } from './Fields';
import type { AuthScreenProps } from './routes';
import { ErrorText, LinkText } from './Texts';
import { useSignIn } from './useSignIn';

export function LoginScreen({ navigation }: AuthScreenProps<'Login'>) {
  const { isCustom, loginMessage, domain } = useAuthStore((s) => s.brand);
  // The error is read from the store and not from the form, because useSignIn writes its own
  // message about empty fields there too, and clears it before each attempt.
  const error = useAuthStore((s) => s.error);
  const primary = usePrimaryColor();
  const form = useSignIn();
  // Lets the return key of the email field move on to the password, whose own return key then
  // signs in.
  const password = useRef<TextInput>(null);
  const [shown, setShown] = useState(false);
  // Greets people when the brand has no login message. An empty message counts as none.
  const welcome = isCustom ? 'Sign in to your workspace' : PLATFORM_BRAND.tagline;

  // The email stays locked until the remembered one has been read from storage, since that could
  // otherwise replace what someone has begun to type. For a custom brand with the domain acme.test
  // the subtitle reads "Use your acme.test email", and without a domain "Use your company email".
  return (
    <BrandedPage
      greeting={loginMessage || welcome}
      badge={isCustom ? domain : undefined}
      logoHeight={isCustom ? 42 : 36}
      title="Sign in"
      subtitle={isCustom ? `Use your ${domain || 'company'} email` : 'Use your company domain email'}
      below={isCustom ? <RememberedBrand domain={domain} /> : <BrandLogo height={18} style={styles.logo} />}
    >
      <View style={styles.form}>
        <WorkEmailField
          testID="login-email"
          value={form.email}
          onChangeText={form.setEmail}
          editable={!form.busy && form.recalled}
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => password.current?.focus()}
        />
        <PasswordField
          label="Password"
          ref={password}
          testID="login-password"
          value={form.password}
          onChangeText={form.setPassword}
          submitBehavior="submit"
          onSubmitEditing={form.signIn}
          editable={!form.busy}
          placeholder="••••••••••"
          autoComplete="current-password"
          textContentType="password"
          returnKeyType="go"
          shown={shown}
          onToggle={() => setShown(!shown)}
        />
        <View style={styles.choices}>
          <RememberMe checked={form.remember} onToggle={() => form.setRemember(!form.remember)} />
          <LinkText title="Forgot?" onPress={() => navigation.navigate('ForgotPassword')} />
        </View>
        <ErrorText text={error} />
        <Button title="Sign in" testID="login-submit" color={primary} loading={form.busy} onPress={form.signIn} />
      </View>
      {isCustom && <PoweredByFooter compact style={styles.poweredBy} />}
    </BrandedPage>
  );
}

/**
 * Keeps no state: the tick follows the checked value of the caller, and a press only asks for the
 * change. The role and aria-checked tell a screen reader what the drawn box shows to others.
 */
function RememberMe({ checked, onToggle }: { checked: boolean; onToggle: () => void }) {
  const primary = usePrimaryColor();
  return (
    <Tappable label="Remember me" role="checkbox" aria-checked={checked} onPress={onToggle} style={styles.remember}>
      <View style={[styles.box, checked && { borderColor: primary, backgroundColor: primary }]}>
        {checked && <Icon icon={Check} color={colors.white} size={14} />}
      </View>
      <Text style={styles.rememberText}>Remember me</Text>
    </Tappable>
  );
}

/**
 * Takes the place of the platform's logo below the form while a custom brand is in force, and
 * tells people that signing in elsewhere changes it.
 */
const RememberedBrand = ({ domain }: { domain?: string }) => (
  <Text style={styles.hint}>Remembered branding for {domain}. Sign in with another domain to switch.</Text>
);

/**
 * The row of the checkbox is at least 44 high for the finger, and its margins of -11 above and
 * below take 22 away again, so at that height it takes up just the 22 of the box.
 */
const styles = StyleSheet.create({
  logo: { alignSelf: 'center' },
  form: { gap: spacing.lg },
  choices: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  remember: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 44, marginVertical: -11 },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 22,
    height: 22,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: colors.muted,
  },
  rememberText: { ...typography.detail, color: colors.text },
  poweredBy: { marginTop: spacing.xl },
  hint: { ...typography.caption, lineHeight: 17, textAlign: 'center', color: '#94A3B8' },
});
