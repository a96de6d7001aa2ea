import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import type { RelaySettings } from '@/shared/relay';
import type { PatchRelaySettings } from '@/shared/requests';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { useAction } from '@/ui/useAction';
import { useLoaded } from '@/ui/useLoaded';

import { allowanceLine, dedicatedIpLine } from './format';
import { Hint, RelayScreen, SwitchRow, TextLink } from './kit';
import { PausedNotice } from './PausedNotice';
import { PlanChoice } from './PlanChoice';
import type { RelayScreenProps } from './routes';

type Switch = { label: string; hint: string; reads: keyof RelaySettings; changes: keyof PatchRelaySettings };

const SWITCHES: Switch[] = [
  {
    label: 'Track one-off sends',
    hint: 'Templates keep their own switch.',
    reads: 'tracking_default',
    changes: 'trackingDefault',
  },
  {
    label: 'Overage',
    hint: 'Extra sends are metered. This does not charge a card.',
    reads: 'overage_enabled',
    changes: 'overageEnabled',
  },
  {
    label: 'Keep logs for 365 days',
    hint: 'Off keeps the shorter window.',
    reads: 'log_retention_extra',
    changes: 'logRetentionExtra',
  },
  {
    label: 'Address validation',
    hint: 'Each check counts toward the validation meter.',
    reads: 'validation_enabled',
    changes: 'validationEnabled',
  },
];

export function RelaySettingsScreen({ navigation }: RelayScreenProps<'RelaySettings'>) {
  const styles = useStyles();
  const loaded = useLoaded(['relay', 'settings'], apiClient.relaySettings, 'Could not load settings');
  const settings = loaded.data;
  const patch = useAction(
    async (changes: PatchRelaySettings) => {
      try {
        loaded.show(await apiClient.patchRelaySettings(changes));
      } catch (failure) {
        await loaded.reload();
        throw failure;
      }
    },
    undefined,
    { alert: 'Could not save' },
  );
  return (
    <RelayScreen page="Settings and blocks" loaded={loaded}>
      {settings && (
        <>
          {settings.relay_paused && <PausedNotice onResumed={loaded.reload} />}
          <Text style={styles.allowance}>{allowanceLine(settings.allowance)}</Text>
          {[settings.allowance.catalogNote, settings.smtpListenerNote, settings.dedicatedIpNote].map(
            (note) => note && <Hint key={note} text={note} />,
          )}
          <Text style={styles.status}>{dedicatedIpLine(settings)}</Text>
          <SwitchRow
            label="Request a dedicated IP"
            hint="On asks for one. Off withdraws a request that has not started warming. Warming and ready are operator steps."
            value={settings.dedicated_ip_status !== 'none'}
            disabled={patch.running || ['warming', 'ready'].includes(settings.dedicated_ip_status)}
            onChange={(dedicatedIp) => patch.run({ dedicatedIp })}
          />
          {SWITCHES.map(({ label, hint, reads, changes }) => (
            <SwitchRow
              key={label}
              label={label}
              hint={hint}
              value={Boolean(settings[reads])}
              disabled={patch.running}
              onChange={(isOn) => patch.run({ [changes]: isOn })}
            />
          ))}
          <PlanChoice settings={settings} onChoose={(tierKey) => patch.run({ tierKey })} />
          <TextLink title="Blocks" onPress={() => navigation.navigate('RelaySuppressions')} />
        </>
      )}
    </RelayScreen>
  );
}

const useStyles = paletteStyles((c) => ({
  allowance: { ...typography.heading, color: c.text },
  status: { ...typography.text, color: c.text },
}));
