import { Text } from 'react-native';

import type { MailClientSettings, MailSignatureSettings } from '@/shared/mail';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/forms/LabeledField';
import { PlainField } from '@/ui/forms/PlainField';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { together } from '@/ui/loading/useAction';
import { SaidLine } from '@/ui/SaidLine';

import { LogoField } from './LogoField';
import { SettingsSection } from './SettingsSection';
import { useSignatureForm } from './useSignatureForm';

type Props = {
  signature: MailSignatureSettings;
  settings: MailClientSettings;
  onChange: (changes: MailSignatureSettings) => void;
};

export function SignatureSection({ signature, settings, onChange }: Props) {
  const styles = useStyles();
  const form = useSignatureForm(signature, settings, onChange);
  const { template, fillTemplate, type, save, pickLogo, removeLogo } = form;
  const logo = together(pickLogo, removeLogo);
  const field = (label: string) => ({ accessibilityLabel: label, placeholder: label });
  return (
    <SettingsSection
      title="Email signature"
      help="Professional signature with optional website and logo, inserted at the bottom of new messages and replies."
    >
      <SwitchRow title="Insert on compose" value={form.enabled} onChange={(enabled) => type({ enabled })} />

      <Text style={styles.label}>Quick template</Text>
      <PlainField
        {...field('Job title')}
        autoCapitalize="words"
        value={template.jobTitle}
        onChangeText={(jobTitle) => fillTemplate({ jobTitle })}
      />
      <PlainField
        {...field('Company')}
        autoCapitalize="words"
        value={template.company}
        onChangeText={(company) => fillTemplate({ company })}
      />
      <PlainField
        {...field('Phone')}
        value={template.phone}
        onChangeText={(phone) => fillTemplate({ phone })}
        keyboardType="phone-pad"
      />
      <PlainField
        accessibilityLabel="Website"
        placeholder="Website (optional) e.g. www.company.test"
        keyboardType="url"
        value={form.website}
        onChangeText={(website) => type({ website })}
      />

      <Text style={styles.label}>Logo / photo (optional)</Text>
      <LogoField
        logoUrl={form.logoUrl}
        busy={logo.running}
        error={logo.error}
        onPick={pickLogo.run}
        onRemove={removeLogo.run}
      />

      <AccentButton variant="ghost" title="Apply polished template" onPress={form.applyTemplate} />
      <LabeledField
        label="Signature text"
        placeholder={'Your Name\nTitle · Company\nname@company.test'}
        autoCapitalize="sentences"
        multiline
        style={styles.text}
        value={form.text}
        onChangeText={(text) => type({ text })}
      />
      <AccentButton title="Save signature" disabled={!form.isChanged} loading={save.running} onPress={save.run} />
      <SaidLine text={form.said} />
      <ErrorLine text={save.error} />
    </SettingsSection>
  );
}

const useStyles = paletteStyles((c) => ({
  label: { ...typography.label, color: c.text2 },
  text: { minHeight: 112 },
}));
