import { Text, View } from 'react-native';

import { copyText } from '@/platform/clipboard';
import { useRefusal } from '@/session/useRefusal';
import type { DriveNode } from '@/shared/drive';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { alert } from '@/ui/dialogs/dialogs';
import { Toggle } from '@/ui/forms/Toggle';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';
import { TextLink } from '@/ui/TextLink';

import { mayChange } from '../format';
import { usePublicLink } from '../sharing/usePublicLink';

/** Turns the public link of a file on and off. Whoever may only look at the file finds a link that is there. */
export function PublicLinkBox({ node, onChanged }: { node: DriveNode; onChanged: () => void }) {
  const styles = useStyles();
  const { url, maker, rest, folder, create, revoke, ...link } = usePublicLink(node, onChanged);
  const change = useAction((on: boolean) => (on ? create() : revoke()), undefined, { alert: 'Public link' });
  // While the request runs, the switch shows what the person wants.
  const [isOn] = change.runningWith ?? [link.isOn];
  const refusal = useRefusal('drive.links');
  const canChange = mayChange(node);
  const copyLink = async (address: string) => {
    const isCopied = await copyText(address).catch(() => false);
    alert(isCopied ? 'Link copied' : 'Could not copy the link.');
  };

  if (!canChange && !isOn) return null;
  return (
    <Panel>
      <View style={styles.line}>
        <View style={styles.texts}>
          <Text style={styles.title}>Public link</Text>
          <Text style={styles.state}>
            {isOn
              ? `On · ${rest ?? 'anyone with the link can view'}`
              : `Off · ${folder ?? 'only people you add can open it'}`}
          </Text>
          {canChange && !isOn && refusal && <Text style={styles.state}>{refusal}</Text>}
          {isOn && maker && <Text style={styles.state}>{maker}</Text>}
          {isOn && url && <TextLink title="Copy link" onPress={() => copyLink(url)} />}
        </View>
        {canChange && (
          <Toggle
            label="Public link"
            value={isOn}
            disabled={change.running || (!isOn && refusal !== null)}
            onChange={change.run}
          />
        )}
      </View>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  title: { ...typography.body, fontWeight: '700', color: c.text },
  state: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
