import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import type { RelaySettings } from '@/shared/relay';
import type { PatchRelaySettings } from '@/shared/requests';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { TextLink } from '@/ui/TextLink';

import { allowanceLine, dedicatedIpLine } from './format';
import { Hint, RelayScreen, RelaySwitch } from './kit';
import { PausedNotice } from './PausedNotice';
import { PlanChoice } from './PlanChoice';
import type { RelayScreenProps } from './routes';

type Switch = { title: string; hint: string; reads: keyof RelaySettings; changes: keyof PatchRelaySettings };

const SWITCHES: Switch[] = [
  {
    title: 'Track one-off sends',
    hint: 'Templates keep their own switch.',
    reads: 'tracking_default',
    changes: 'trackingDefault',
  },
  {
    title: 'Overage',
    hint: 'Extra sends are metered. This does not charge a card.',
    reads: 'overage_enabled',
    changes: 'overageEnabled',
  },
  {
    title: 'Keep logs for 365 days',
    hint: 'Off keeps the shorter window.',
    reads: 'log_retention_extra',
    changes: 'logRetentionExtra',
  },
  {
    title: 'Address validation',
    hint: 'Each check counts toward the validation meter.',
    reads: 'validation_enabled',
    changes: 'validationEnabled',
  },
];

export function RelaySettingsScreen({ navigation }: RelayScreenProps<'RelaySettings'>) {
  const styles = useStyles();
  const loaded = useLoaded(['relay', 'settings'], apiClient.relaySettings, 'Could not load settings');
  const settings = loaded.data;
  const save = async (changes: PatchRelaySettings) => {
    try {
      loaded.show(await apiClient.patchRelaySettings(changes));
    } catch (failure) {
      await loaded.reload();
      throw failure;
    }
  };
  const patch = useAction(save, undefined, { alert: 'Could not save' });
  // The plan has an action of its own, so that it can be chosen while a switch is still on its way.
  const choosePlan = useAction(save, undefined, { alert: 'Could not save' });
  const isBusy = patch.running || choosePlan.running;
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
          <RelaySwitch
            title="Request a dedicated IP"
            hint="On asks for one. Off withdraws a request that has not started warming. Warming and ready are operator steps."
            value={settings.dedicated_ip_status !== 'none'}
            disabled={isBusy || ['warming', 'ready'].includes(settings.dedicated_ip_status)}
            onChange={(dedicatedIp) => patch.run({ dedicatedIp })}
          />
          {SWITCHES.map(({ reads, changes, ...row }) => (
            <RelaySwitch
              key={changes}
              {...row}
              value={Boolean(settings[reads])}
              disabled={isBusy}
              onChange={(isOn) => patch.run({ [changes]: isOn })}
            />
          ))}
          <PlanChoice settings={settings} onChoose={(tierKey) => choosePlan.run({ tierKey })} />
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
