import { useNavigation } from '@react-navigation/native';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { IconButton } from '@/ui/IconButton';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Page } from '@/ui/page/Page';

import { ConnectionSections } from './ConnectionSections';
import { FactRow, SettingsSection } from './SettingsSection';
import { SignatureSection } from './SignatureSection';

async function loadSettings() {
  const [settings, signature] = await Promise.all([apiClient.mailClientSettings(), apiClient.getMailSignature()]);
  if (!settings) throw new Error('Unavailable');
  return [settings, signature] as const;
}

export default function MailSettingsScreen() {
  const styles = useStyles();
  const navigation = useNavigation();
  const loaded = useLoaded(['mail', 'settings'], loadSettings, 'Could not load settings.');
  const { data, show } = loaded;
  if (!data) return <Page title="Mail settings" lead="back" loaded={loaded} />;

  const [settings, signature] = data;
  const { primaryEmail, displayName, domain, aliases = [] } = settings;
  return (
    <Page
      title="Mail settings"
      lead={<IconButton framed icon={ChevronLeft} label="Back" testID="mail-back" onPress={navigation.goBack} />}
    >
      <Text style={styles.intro}>Your signature, the apps you read mail in, and the addresses you send from.</Text>
      <SignatureSection
        signature={signature}
        settings={settings}
        onChange={(changes) => show((now) => now && [settings, { ...now[1], ...changes }])}
      />
      <ConnectionSections {...settings} />
      <SettingsSection title="Addresses you send from">
        <FactRow label="Primary email" value={primaryEmail} />
        <FactRow label="Display name" value={displayName || '—'} />
        <FactRow label="Domain" value={domain} />
        {aliases.map((alias) => (
          <FactRow key={alias} label="Alias" value={alias} />
        ))}
        {aliases.length === 0 && <Text style={styles.none}>No aliases yet. An admin adds them in Admin → Users.</Text>}
      </SettingsSection>
    </Page>
  );
}

const useStyles = paletteStyles((c) => ({
  intro: { ...typography.text, lineHeight: 22, color: c.text2 },
  none: { ...typography.detail, lineHeight: 20, color: c.muted },
}));
