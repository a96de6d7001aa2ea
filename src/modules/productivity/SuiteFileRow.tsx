import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { useToday } from '@/ui/loading/useToday';
import { Tappable } from '@/ui/Tappable';
import { useWordRoom } from '@/ui/useWordRoom';

import { KIND_ICONS } from './kindIcons';
import { KINDS, type SuiteFileKind } from './kinds';
import { editedLabel, type SuiteItem } from './suiteFiles';

export function KindMark({ kind, size = 38 }: { kind: SuiteFileKind; size?: number }) {
  const { color } = KINDS[kind];
  return (
    <View style={{ ...tile, width: size, height: size, backgroundColor: `${color}22` }}>
      <Icon icon={KIND_ICONS[kind]} color={color} size={size / 2} />
    </View>
  );
}

const tile = { alignItems: 'center', justifyContent: 'center', borderRadius: 12 } as const;

type Props = {
  item: SuiteItem;
  /** Opens the file. Without it, the row itself cannot be tapped. */
  onPress?: () => void;
  trailing?: ReactNode;
};

/** A file of any kind in a list. */
export function SuiteFileRow({ item, onPress, trailing }: Props) {
  const styles = useStyles();
  const today = useToday();
  const { kind, title, detail, updatedAt } = item;
  const when = editedLabel(updatedAt, today);
  const room = useWordRoom();
  const content = (
    <>
      <KindMark kind={kind} />
      {/* Beside a button, small phones have no room for the day, and little for the name. */}
      <View style={room}>
        <Text numberOfLines={trailing ? 2 : 1} style={styles.title}>
          {title}
        </Text>
        <Text numberOfLines={trailing ? 2 : 1} style={styles.detail}>
          {trailing ? `${detail} · ${when}` : detail}
        </Text>
      </View>
      {!trailing && <Text style={styles.when}>{when}</Text>}
      {trailing}
    </>
  );
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Tappable
      label={`${title}, ${detail}, ${when}`}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {content}
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 62,
    paddingVertical: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: c.line,
  },
  pressed: { backgroundColor: c.sel },
  title: { ...typography.name, fontWeight: '700', color: c.text },
  detail: { ...typography.caption, color: c.text2 },
  when: { ...typography.note, color: c.text2 },
}));
