import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import type { ChatSpace } from '@/shared/chat';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorBox } from '@/ui/ErrorBox';
import { Heading } from '@/ui/Heading';
import { keepFresh } from '@/ui/loading/keepFresh';
import { QuietButton } from '@/ui/QuietButton';

import { catchUpLine, isDmSpace, sortSpacesByActivity, splitQuietChannels } from '../format';
import { ChatPage, openMeetHome } from '../kit';
import type { ChatScreenProps } from '../routes';
import { useChatStore } from '../store/chat.store';
import { useChatSession } from '../useChatSession';
import { useNewChannel } from '../useNewChannel';
import { useSpaceNames } from '../useSpaceNames';
import { LatestChannel } from './LatestChannel';
import { LatestDm } from './LatestDm';
import { StartTiles } from './StartTiles';
import { TidyUp } from './TidyUp';

/** Whether there is anything to read. What has been read already counts, too. */
const hasWords = ({ lastMessagePreview }: ChatSpace) => Boolean(lastMessagePreview?.trim());

export function ChatHomeScreen({ navigation }: ChatScreenProps<'ChatHome'>) {
  const styles = useStyles();
  const suite = useNavigation();
  const userId = useAuthStore((s) => s.user?.id);
  const spaces = useChatStore((s) => s.spaces);
  const areSpacesKnown = useChatStore((s) => s.areSpacesKnown);
  const error = useChatStore((s) => s.error);
  const refreshAll = useChatStore((s) => s.refreshAll);
  const nameOf = useSpaceNames();
  const newChannel = useNewChannel();

  useChatSession();
  useEffect(() => (userId ? keepFresh(refreshAll) : undefined), [userId, refreshAll]);

  const visible = spaces.filter(({ archived }) => !archived);
  const channels = visible.filter((space) => !isDmSpace(space));
  const people = sortSpacesByActivity(visible.filter(isDmSpace));
  const { active, older } = splitQuietChannels(channels);
  const [latest] = sortSpacesByActivity(channels);

  const open = (space: ChatSpace) => navigation.navigate('ChatRoom', { spaceId: space.id, title: nameOf(space) });
  const writeToSomebody = () => navigation.navigate('ChatNewDm');
  const meet = () => openMeetHome(suite);

  return (
    <ChatPage title="Home">
      <ScrollView contentContainerStyle={styles.page}>
        <View style={styles.head}>
          <Heading text="Home" style={styles.title} />
          <Text style={styles.catchUp}>
            {areSpacesKnown && catchUpLine(active.filter(hasWords).length, people.filter(hasWords).length)}
          </Text>
          {error && <ErrorBox text={error} onRetry={refreshAll} />}
        </View>
        <View style={styles.buttons}>
          <QuietButton title="Start a Meet" testID="chat-meet" onPress={meet} />
          <AccentButton
            title="New channel"
            compact
            testID="chat-new-channel"
            onPress={() => newChannel.ask('public')}
          />
        </View>
        {latest && <LatestChannel space={latest} onOpen={() => open(latest)} />}
        <LatestDm space={people[0]} onOpen={open} onNew={writeToSomebody} />
        <TidyUp quiet={older} />
        <StartTiles onChannel={newChannel.ask} onDm={writeToSomebody} onMeet={meet} />
      </ScrollView>
      {newChannel.sheet}
    </ChatPage>
  );
}

const useStyles = paletteStyles((c) => ({
  page: { gap: spacing.lg, padding: spacing.lg, paddingBottom: spacing.xxxl },
  head: { gap: spacing.xs },
  title: { fontSize: 28, fontWeight: '800', letterSpacing: -0.4, color: c.text },
  catchUp: { ...typography.text, lineHeight: 22, color: c.text2 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
}));
