import MailOpen from 'lucide-react-native/icons/mail-open';
import Pencil from 'lucide-react-native/icons/pencil';
import { useState } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { SearchField } from '@/ui/forms/SearchField';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { EmptyState } from '@/ui/lists/EmptyState';
import { TopBar } from '@/ui/page/TopBar';
import { usePrimaryColor } from '@/ui/page/useBrandColor';
import { RefreshButton } from '@/ui/RefreshButton';
import { Tappable } from '@/ui/Tappable';

import { unreadIn } from '../folder';
import { FOLDER_LABEL } from '../format';
import { useMailStore } from '../mail.store';

export function MailTopBar({ onCompose }: { onCompose: () => void }) {
  const folder = useMailStore((s) => s.folder);
  const refresh = useMailStore((s) => s.refresh);
  const refreshing = useMailStore((s) => s.refreshing);
  return (
    <TopBar
      module="Mail"
      title={FOLDER_LABEL[folder]}
      right={
        <>
          <RefreshButton refreshing={refreshing} onPress={refresh} />
          <IconButton icon={Pencil} label="Compose" onPress={onCompose} />
        </>
      }
    />
  );
}

export function MailSearch() {
  const styles = useStyles();
  const query = useMailStore((s) => s.query);
  const setQuery = useMailStore((s) => s.setQuery);
  const load = useMailStore((s) => s.load);
  const found = useMailStore((s) => (s.query && !s.loading && !s.error ? s.total : undefined));
  const [text, setText] = useState(query);

  const search = (wanted: string) => {
    setQuery(wanted.trim());
    void load();
  };
  return (
    <View style={styles.search}>
      <SearchField
        placeholder="Search mail"
        value={text}
        onChange={setText}
        onSubmit={() => search(text)}
        onClear={() => search('')}
        found={found}
      />
    </View>
  );
}

export function UnreadCount() {
  const styles = useStyles();
  const unread = useMailStore((s) => (s.folder === 'inbox' ? unreadIn(s.messages) + s.unreadToCome : 0));
  return unread > 0 && <Text style={styles.unread}>{unread} unread</Text>;
}

/** Stands at the end of the newest messages while the others load. */
export function RestToCome() {
  const primary = usePrimaryColor();
  const isLoading = useMailStore((s) => s.loading && s.messages.length < s.total);
  return isLoading && <ActivityIndicator color={primary} style={{ padding: spacing.xl }} />;
}

export function EmptyFolder() {
  const folder = useMailStore((s) => s.folder);
  const query = useMailStore((s) => s.query);
  if (query) return <EmptyState icon={MailOpen} title="No messages" body={`No results for “${query}”`} />;
  if (folder !== 'inbox')
    return <EmptyState icon={MailOpen} title="No messages" body={`${FOLDER_LABEL[folder]} is empty`} />;
  return <EmptyState icon={MailOpen} title="You're all caught up" body="Nothing waiting. New mail lands here." />;
}

export function ComposeButton({ onPress }: { onPress: () => void }) {
  const styles = useStyles();
  const primary = usePrimaryColor();
  const { bottom } = useSafeAreaInsets();
  return (
    <Tappable
      label="Compose"
      testID="mail-compose"
      onPress={onPress}
      style={[styles.compose, { backgroundColor: primary, bottom: bottom + spacing.xl }]}
    >
      <Icon icon={Pencil} color="#ffffff" size={24} />
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  search: { paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  unread: { paddingHorizontal: spacing.lg, paddingBottom: spacing.sm, ...typography.label, color: c.text2 },
  compose: {
    position: 'absolute',
    right: spacing.xl,
    alignItems: 'center',
    justifyContent: 'center',
    width: 56,
    height: 56,
    borderRadius: 18,
    borderWidth: c.dark ? 1 : 0,
    borderColor: c.muted,
    boxShadow: '0 6px 16px rgba(7, 13, 31, 0.35)',
  },
}));
