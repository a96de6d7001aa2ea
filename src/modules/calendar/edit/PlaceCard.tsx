import Video from 'lucide-react-native/icons/video';
import { Text, View } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { HUES } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { KickerField } from '@/ui/forms/KickerField';
import { Toggle } from '@/ui/forms/Toggle';
import { Icon } from '@/ui/Icon';
import { Panel } from '@/ui/Panel';

import { type DraftProps, invitesOutsiders } from './draft';

function meetLine(draft: DraftProps['draft'], ownDomains?: string[]) {
  const { meetOn, meetingLink } = draft;
  if (!meetOn) return 'No call link. Turn on to attach one.';
  const link = meetingLink ? 'Link attached.' : 'A Meet link is attached when you save.';
  const who = invitesOutsiders(draft, ownDomains) ? 'Everyone invited from your organization' : 'Everyone invited';
  return `${link} ${who} can join from the event.`;
}

/** Where people meet: at a place, in a video call, or both. */
export function PlaceCard({ draft, change }: DraftProps) {
  const styles = useStyles();
  const ownDomains = useAuthStore((s) => s.user?.ownDomains);
  return (
    <Panel>
      <KickerField
        label="Location"
        placeholder="Add a place, like Front counter"
        value={draft.location}
        onChangeText={(location) => change({ location })}
      />
      <View style={styles.meet}>
        <Icon icon={Video} color={HUES.blue} size={22} />
        <View style={styles.texts}>
          <Text style={styles.heading}>Meet video call</Text>
          <Text style={styles.line}>{meetLine(draft, ownDomains)}</Text>
        </View>
        <Toggle label="Meet video call" value={draft.meetOn} onChange={(meetOn) => change({ meetOn })} />
      </View>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  meet: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 12,
    backgroundColor: c.bg,
  },
  texts: { flex: 1, gap: 2 },
  heading: { ...typography.text, fontWeight: '600', color: c.text },
  line: { ...typography.note, lineHeight: 18, color: c.muted },
}));
