import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { ChatSpace } from '@/shared/chat';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';
import { Pill } from '@/ui/Pill';
import { QuietButton } from '@/ui/QuietButton';
import { Tappable } from '@/ui/Tappable';

import { notifyLabel } from '../format';
import { openMeetHome, PersonMark } from '../kit';
import { useAbsence } from '../useAbsence';
import { useNotifyLevel } from '../useNotifyLevel';

type Props = { space: ChatSpace; name: string };

export const InfoHead = ({ space, name }: Props) =>
  space.kind === 'dm' ? <PersonHead space={space} name={name} /> : <SpaceHead space={space} name={name} />;

const PLACES = {
  here: 'In your organisation',
  disabled: 'In your organisation · Account disabled',
  removed: 'No longer in your organisation',
};

function PersonHead({ space, name }: Props) {
  const styles = useStyles();
  const suite = useNavigation();
  const { cycle, running } = useNotifyLevel(space);
  const absenceOf = useAbsence();
  return (
    <View style={[styles.head, styles.centred]}>
      <PersonMark name={name} size={88} />
      <Heading text={name} style={styles.name} />
      <Text style={styles.about}>{PLACES[absenceOf(space) ?? 'here']}</Text>
      <NotifyPill title="Notify" level={notifyLabel(space.notifyLevel)} disabled={running} onPress={cycle} />
      <View style={styles.buttons}>
        <QuietButton title="Meet" onPress={() => openMeetHome(suite)} />
        <QuietButton title="Notify" disabled={running} onPress={cycle} />
      </View>
    </View>
  );
}

function SpaceHead({ space, name }: Props) {
  const styles = useStyles();
  const { cycle, running } = useNotifyLevel(space);
  const about = (space.description || space.topic || '').trim();
  return (
    <View style={styles.head}>
      <Kicker text="About" />
      <Heading text={name} style={styles.name} />
      {about !== '' && <Text style={styles.about}>{about}</Text>}
      <View style={styles.buttons}>
        {space.kind === 'channel' && <Pill text={space.visibility === 'private' ? 'Private' : 'Public'} />}
        <NotifyPill level={notifyLabel(space.notifyLevel)} disabled={running} onPress={cycle} />
      </View>
    </View>
  );
}

type PillProps = { title?: string; level: string; disabled: boolean; onPress: () => void };

function NotifyPill({ title, level, ...touch }: PillProps) {
  const styles = useStyles();
  return (
    <Tappable label={`Notifications: ${level}`} style={styles.pill} {...touch}>
      {title && <Text style={styles.pillTitle}>{title}</Text>}
      <Text style={styles.level}>{level}</Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { gap: spacing.sm, padding: spacing.lg },
  centred: { alignItems: 'center', paddingTop: spacing.xxl },
  name: { maxWidth: '100%', fontSize: 24, fontWeight: '800', letterSpacing: -0.3, color: c.text },
  about: { ...typography.text, lineHeight: 22, color: c.text2 },
  pill: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    paddingHorizontal: spacing.lg,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  pillTitle: { ...typography.detail, fontWeight: '700', color: c.text },
  level: { ...typography.label, color: c.text2 },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, marginTop: spacing.xs },
}));
