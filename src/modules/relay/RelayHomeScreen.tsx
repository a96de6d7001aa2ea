import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useLoaded } from '@/ui/loading/useLoaded';
import { PageTitle } from '@/ui/page/PageTitle';

import { ActivityCard } from './ActivityCard';
import { AllowanceCard } from './AllowanceCard';
import { Hint, RelayScreen } from './kit';
import type { RelayScreenProps } from './routes';
import { SetupCards } from './SetupCards';
import { TestSend } from './TestSend';

const ask = async () => {
  const [settings, messages] = await Promise.all([apiClient.relaySettings(), apiClient.relayActivity()]);
  return { settings, messages };
};

export function RelayHomeScreen({ navigation }: RelayScreenProps<'RelayHome'>) {
  const styles = useStyles();
  const loaded = useLoaded(['relay', 'home'], ask, 'Could not load Relay');
  const { settings, messages } = loaded.data ?? {};
  return (
    // Parts that need no answer show at once.
    <RelayScreen page="Overview" loaded={{ ...loaded, loading: false }}>
      <PageTitle
        kicker="Application mail"
        title="Relay"
        lede="Receipts, password resets and other mail your app sends. Marketing mail belongs in Campaigns."
      />
      {loaded.loading && <Hint text="Loading Relay…" />}
      {settings?.relay_paused && (
        <Text role="alert" style={styles.paused}>
          Relay is paused. Apps get a refusal until you resume in Settings.
        </Text>
      )}
      {settings && <AllowanceCard allowance={settings.allowance} />}
      <SetupCards onOpen={navigation.navigate} />
      <TestSend onSent={loaded.reload} />
      {messages && <ActivityCard messages={messages} onOpen={() => navigation.navigate('RelayActivity')} />}
    </RelayScreen>
  );
}

const useStyles = paletteStyles((c) => ({
  paused: {
    ...typography.text,
    lineHeight: 22,
    padding: spacing.lg,
    borderRadius: 12,
    overflow: 'hidden',
    color: c.tones.warning.fg,
    backgroundColor: c.tones.warning.bg,
  },
}));
