import { useFocusEffect } from '@react-navigation/native';
import { useDeferredValue } from 'react';

import { onForeground } from '@/platform/onForeground';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useToday } from '@/ui/loading/useToday';
import { Screen } from '@/ui/page/Screen';

import { useMailStore } from '../mail.store';
import type { MailScreenProps } from '../routes';
import { ComposeButton, EmptyFolder, MailSearch, MailTopBar, RestToCome, UnreadCount } from './MailListParts';
import { MailRow } from './MailRow';

export function MailListScreen({ navigation }: MailScreenProps<'MailList'>) {
  const today = useToday();
  const folder = useMailStore((s) => s.folder);
  const messages = useMailStore((s) => s.messages);
  const loading = useMailStore((s) => s.loading);
  const refreshing = useMailStore((s) => s.refreshing);
  const error = useMailStore((s) => s.error);
  const load = useMailStore((s) => s.load);
  const refresh = useMailStore((s) => s.refresh);

  /** The stars come after the first drawing, so that the letters stand sooner. */
  const hasStars = useDeferredValue(true, false);

  const compose = () => navigation.navigate('MailCompose', { mode: 'new' });
  const open = (id: string) => navigation.navigate('MailMessage', { id });

  useFocusEffect(() => {
    const { loading: isLoading, isAhead } = useMailStore.getState();
    if (!isLoading && !isAhead) void load();
    useMailStore.setState({ isAhead: false });
    return onForeground(() => load({ silent: true }));
  });

  return (
    <Screen>
      <MailTopBar onCompose={compose} />
      <MailSearch />
      <UnreadCount />
      <ListFrame
        items={messages}
        renderItem={(message) => (
          <MailRow folder={folder} message={message} today={today} hasStar={hasStars} onOpen={() => open(message.id)} />
        )}
        empty={<EmptyFolder />}
        footer={<RestToCome />}
        loaded={{ loading: loading && messages.length === 0, error, refreshing, reload: refresh }}
      />
      <ComposeButton onPress={compose} />
    </Screen>
  );
}
