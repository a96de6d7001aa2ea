/*
 * Supplies the smaller pieces from which the conversation list screen is built: header buttons,
 * filter chips, a notice, the Home row and the reader's own row. The chips share the chat store's
 * `filter` with the screen, so a tap on one regroups the list without any callback between them.
 * Most of the other pieces only draw, and leave navigation to the handler they are given.
 */
import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import House from 'lucide-react-native/icons/house';
import { ScrollView, Text, View } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import { initials } from '@/shared/directory';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD, ON_GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Avatar } from '@/ui/Avatar';
import { Chip } from '@/ui/Chip';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

import { BarLink } from '../kit';
import { Remark } from '../Remark';
import type { ChatRoutes } from '../routes';
import { useChatStore } from '../store/chat.store';

/**
 * Search and Starred navigate from here, while New is left to the caller, since what it offers
 * depends on state that the screen holds.
 */
export function ListButtons({ onNew }: { onNew: () => void }) {
  const navigation = useNavigation<NativeStackNavigationProp<ChatRoutes>>();
  return (
    <>
      <BarLink title="Search" onPress={() => navigation.navigate('ChatSearch', {})} />
      <BarLink title="Starred" onPress={() => navigation.navigate('ChatStarred')} />
      <View style={{ marginHorizontal: spacing.xs }}>
        <AccentButton title="New" compact onPress={onNew} />
      </View>
    </>
  );
}

/**
 * The first of each pair goes into the store and the test id, the second is shown. `as const`
 * keeps the names as literal types instead of plain strings. `groupSpaces` tests for 'unread',
 * 'people' and 'channels'; 'all' matches none of these tests and so lets every kind through.
 */
const FILTERS = [
  ['all', 'All'],
  ['unread', 'Unread'],
  ['channels', 'Channels'],
  ['people', 'People'],
] as const;

/**
 * The search field above may have the keyboard open, and "handled" lets a chip take the first tap
 * instead of losing it to closing the keyboard. Zero grow and shrink keep the strip at the height
 * of its chips, as a ScrollView would otherwise share the column's free space with the list.
 */
export function FilterPills() {
  const filter = useChatStore((s) => s.filter);
  const setFilter = useChatStore((s) => s.setFilter);
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={{ flexGrow: 0, flexShrink: 0 }}
      contentContainerStyle={{ gap: spacing.sm, paddingHorizontal: spacing.lg, paddingVertical: spacing.xs }}
    >
      {FILTERS.map(([name, label]) => (
        <Chip
          key={name}
          label={label}
          selected={filter === name}
          testID={`chat-filter-${name}`}
          onPress={() => setFilter(name)}
        />
      ))}
    </ScrollView>
  );
}

export const NothingUnread = () => (
  <View style={{ padding: spacing.lg, paddingBottom: 0 }}>
    <Remark title="Nothing unread" text="Every conversation is read." />
  </View>
);

export function HomeRow({ onPress }: { onPress: () => void }) {
  const styles = useStyles();
  const palette = useCalPalette();
  return (
    <Tappable label="Home" testID="chat-home" onPress={onPress} style={styles.home}>
      <Icon icon={House} color={palette.text} size={18} />
      <Text style={styles.homeLabel}>Home</Text>
    </Tappable>
  );
}

/** The reader's own row, last and at the foot of the screen when there is room. */
export function MyRow() {
  const styles = useStyles();
  const user = useAuthStore((s) => s.user);
  // Without a signed-in user there is no name to draw. The return has to stay below the hooks,
  // which must run in the same order on every render.
  if (!user) return null;
  return (
    <View style={styles.me}>
      <Avatar letters={initials(user.fullName)} background={GOLD} color={ON_GOLD} size={32} />
      <View style={styles.who}>
        <Text style={styles.myName}>{user.fullName}</Text>
        <Text style={styles.active}>Active</Text>
      </View>
    </View>
  );
}

/**
 * In `me`, the automatic top margin takes up the free height and so pushes the row to the foot.
 * That works only because the screen gives its scroll content `flexGrow: 1`; once the list is
 * taller than the screen no height is left over, and the row simply follows the last chat.
 */
const useStyles = paletteStyles((c) => ({
  home: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 48,
    margin: spacing.lg,
    marginBottom: spacing.sm,
    paddingHorizontal: spacing.md,
    borderRadius: 12,
    backgroundColor: c.sel,
  },
  homeLabel: { ...typography.body, fontWeight: '700', color: c.text },
  me: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    marginTop: 'auto',
    paddingHorizontal: spacing.lg,
    paddingTop: spacing.xl,
  },
  who: { flexShrink: 1 },
  myName: { ...typography.text, fontWeight: '700', color: c.text },
  active: { ...typography.note, color: c.muted },
}));
