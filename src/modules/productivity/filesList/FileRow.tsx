import Star from 'lucide-react-native/icons/star';
import Trash2 from 'lucide-react-native/icons/trash-2';
import Users from 'lucide-react-native/icons/users';
import { Text, View } from 'react-native';

import { countLabel } from '@/shared/basics/countLabel';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { useToday } from '@/ui/loading/useToday';
import { Tappable } from '@/ui/Tappable';

import { formatRelative } from '../docText';
import { APPS, type App, type ListedFile } from './apps';
import { useFileMenu } from './useFileMenu';

type Props = {
  app: App;
  file: ListedFile;
  userId?: string;
  inTrash: boolean;
  onOpen: () => void;
  onChanged: () => unknown;
};

/** A file. A long press shows what else can be done with it. */
export function FileRow({ app, file, userId, inTrash, onOpen, onChanged }: Props) {
  const openMenu = useFileMenu(app, file, inTrash, onChanged);
  const today = useToday();
  const styles = useStyles();
  const { muted } = useCalPalette();
  const { icon, color, part } = APPS[app];
  const { title, starred, shares = [], lastEditedBy, lastEditedByName } = file;
  const by = !inTrash && lastEditedByName && lastEditedBy !== userId ? ` by ${lastEditedByName}` : '';
  const edited = `${inTrash ? 'Moved to trash' : 'Last edited'} ${formatRelative(file.updatedAt, today)}`;
  const size = countLabel(file.parts, part);
  return (
    <Tappable
      label={`${title}, ${edited}, ${size}`}
      description={[by.trim(), shares.length > 0 && `Shared with ${shares.length}`, starred && 'Starred']}
      onPress={onOpen}
      onMenu={openMenu}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Icon icon={icon} color={color} size={28} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <Text numberOfLines={1} style={styles.edited}>
          {edited + by}
        </Text>
        <View style={styles.facts}>
          <Text style={styles.fact}>{size}</Text>
          {shares.length > 0 && (
            <>
              <Icon icon={Users} color={muted} size={12} />
              <Text style={styles.fact}>{shares.length}</Text>
            </>
          )}
          {starred && <Icon icon={Star} color="#EAB308" size={14} filled />}
        </View>
      </View>
      {inTrash && <Icon icon={Trash2} color={muted} />}
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    marginHorizontal: spacing.lg,
    marginBottom: spacing.sm,
    padding: spacing.md,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  pressed: { backgroundColor: c.sel },
  texts: { flex: 1, gap: 2 },
  title: { ...typography.name, color: c.text },
  edited: { ...typography.note, color: c.text2 },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  fact: { ...typography.caption, color: c.muted },
}));
