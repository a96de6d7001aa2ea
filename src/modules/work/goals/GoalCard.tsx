import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import MessageSquare from 'lucide-react-native/icons/message-square';
import { type ComponentProps, useState } from 'react';
import { Text, View } from 'react-native';

import { countLabel } from '@/shared/basics/countLabel';
import { formatDate } from '@/shared/basics/days';
import { initial } from '@/shared/directory';
import type { Objective, ObjectiveStatus } from '@/shared/goals';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import type { Tone } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Avatar } from '@/ui/Avatar';
import { Heading } from '@/ui/Heading';
import { Icon } from '@/ui/Icon';
import { Panel } from '@/ui/Panel';
import { Pill } from '@/ui/Pill';
import { QuietButton } from '@/ui/QuietButton';
import { SaidLine } from '@/ui/SaidLine';
import { Tappable } from '@/ui/Tappable';

import { AddKeyResult } from './AddKeyResult';
import { KeyResultRow } from './KeyResultRow';
import { LEVELS } from './levels';
import { ProgressRing } from './ProgressRing';

const STATUSES: Partial<Record<ObjectiveStatus, { label: string; tone: Tone }>> = {
  at_risk: { label: 'At risk', tone: 'warning' },
  off_track: { label: 'Off track', tone: 'bad' },
  on_track: { label: 'On track', tone: 'good' },
};
const DONE = { label: 'Done', tone: 'good' } as const;

type Props = {
  goal: Objective;
  accent: string;
  onCheckIn: () => void;
  /** What the last action has done to the goal. */
  said: string | null;
  /** The field for a new key result. */
  adding: Omit<ComponentProps<typeof AddKeyResult>, 'goal'>;
};

export function GoalCard({ goal, accent, onCheckIn, said, adding }: Props) {
  const styles = useStyles();
  const { accent: gold, onAccent, sel, text } = useCalPalette();
  const [isOpen, setOpen] = useState(true);
  const { title, description, level, status, progress, ownerLabel = '', keyResults = [], notes = [] } = goal;
  const { label, tone } = STATUSES[status] ?? DONE;
  return (
    <Panel>
      <ProgressRing progress={progress} size={96} stroke={10} color={accent} />
      <Heading text={title} style={styles.title} />
      <View style={styles.row}>
        <Pill text={label} tone={tone} />
        <Pill text={LEVELS[level].badge} background={sel} color={text} />
      </View>
      {description && <Text style={styles.text}>{description}</Text>}
      <View style={styles.row}>
        {ownerLabel && <Avatar letters={initial(ownerLabel)} size={24} background={gold} color={onAccent} />}
        <Text style={[styles.text, styles.owner]}>
          {ownerLabel && `Owned by ${ownerLabel} · `}
          {countLabel(keyResults.length, 'key result')}
        </Text>
      </View>
      <View style={styles.row}>
        <QuietButton icon={MessageSquare} title="Check in" of={title} onPress={onCheckIn} />
        <Tappable
          label="Show or hide key results"
          description={[title]}
          aria-expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
          style={styles.toggle}
        >
          <Icon icon={isOpen ? ChevronDown : ChevronRight} color={text} />
        </Tappable>
      </View>
      <SaidLine text={said} />
      {isOpen && keyResults.map((result) => <KeyResultRow key={result.id} result={result} accent={accent} />)}
      {isOpen &&
        notes.map(({ id, note, authorName, at }) => (
          <View key={id} style={styles.note}>
            <Text style={styles.text}>{note}</Text>
            <Text style={styles.author}>
              {authorName} · {formatDate(new Date(at), { day: 'numeric', month: 'short' })}
            </Text>
          </View>
        ))}
      {isOpen && <AddKeyResult goal={goal} {...adding} />}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  title: { fontSize: 21, fontWeight: '700', letterSpacing: -0.2, color: c.text },
  text: { ...typography.subtitle, color: c.text2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  owner: { flex: 1 },
  note: { paddingLeft: spacing.md, borderLeftWidth: 2, borderLeftColor: c.line2 },
  author: { ...typography.caption, color: c.muted },
  toggle: { padding: spacing.md, borderRadius: 12, borderWidth: 1, borderColor: c.line2 },
}));
