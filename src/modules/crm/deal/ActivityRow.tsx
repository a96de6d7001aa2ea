import Calendar from 'lucide-react-native/icons/calendar';
import Check from 'lucide-react-native/icons/check';
import Mail from 'lucide-react-native/icons/mail';
import Phone from 'lucide-react-native/icons/phone';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { CrmActivity } from '@/shared/crm';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { Icon } from '@/ui/Icon';
import { useAction } from '@/ui/loading/useAction';
import { Tappable } from '@/ui/Tappable';

import { refresh } from '../board';
import { momentLabel } from '../format';
import { CrmNote } from '../kit';

const ICONS = { call: Phone, meeting: Calendar, email: Mail, task: Check };

type Props = { activity: CrmActivity; onChanged: (activity: CrmActivity) => void };

/** A step, with a box to tick it off. */
export function ActivityRow({ activity, onChanged }: Props) {
  const styles = useStyles();
  const { onAccent, muted } = useCalPalette();
  const { id, type, title, dueAt, doneAt } = activity;
  const isDone = Boolean(doneAt);
  const toggle = useAction(async () => {
    onChanged(await apiClient.crmUpdateActivity(id, { done: !isDone }));
    refresh();
  }, 'Could not update that activity.');
  return (
    <View>
      <View style={styles.row}>
        <Tappable
          label={isDone ? 'Mark not done' : 'Mark done'}
          description={[title]}
          hitSlop={11}
          onPress={toggle.run}
          style={[styles.box, isDone && styles.done]}
        >
          {isDone && <Icon icon={Check} color={onAccent} size={14} />}
        </Tappable>
        <Icon icon={ICONS[type] ?? Check} color={muted} size={18} />
        <View style={styles.texts}>
          <Text style={[styles.title, isDone && styles.struck]}>{title}</Text>
          <CrmNote text={dueAt ? `${type} · ${momentLabel(dueAt)}` : type} />
        </View>
      </View>
      <ErrorLine text={toggle.error} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 48 },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 22,
    height: 22,
    borderRadius: 6,
    borderWidth: 2,
    borderColor: c.dash,
  },
  done: { borderColor: c.accent, backgroundColor: c.accent },
  texts: { flex: 1 },
  title: { ...typography.text, color: c.text },
  struck: { textDecorationLine: 'line-through', color: c.muted },
}));
