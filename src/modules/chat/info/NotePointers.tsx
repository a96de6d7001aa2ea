import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { Text, View } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import type { ChatMessage } from '@/shared/chat';
import { hasModule } from '@/shared/session';
import { useCalPalette } from '@/theme/appearance.store';
import { Icon } from '@/ui/Icon';
import { Kicker } from '@/ui/Kicker';
import { useAction } from '@/ui/loading/useAction';
import { Tappable } from '@/ui/Tappable';

import { PersonMark, type Suite } from '../kit';
import { useListStyles } from '../listStyles';
import type { ChatRoutes } from '../routes';
import { useChatStore } from '../store/chat.store';
import type { ChatNoteLink, ChatNotePerson } from './insight';
import { useNoteInsight } from './useNoteInsight';

/** Where the notes lead: to people, tickets and documents. */
export function NotePointers({ notes }: { notes: ChatMessage[] }) {
  const { people, links } = useNoteInsight(notes);
  return (
    <>
      {people.length > 0 && <NotedPeople people={people} />}
      {links.length > 0 && <Links links={links} />}
    </>
  );
}

function NotedPeople({ people }: { people: ChatNotePerson[] }) {
  const styles = useListStyles();
  const navigation = useNavigation<NativeStackNavigationProp<ChatRoutes>>();
  const openDm = useChatStore((s) => s.openDm);
  const write = useAction(
    async ({ name, memberId = '' }: ChatNotePerson) => {
      const { id } = await openDm({ userIds: [memberId] });
      navigation.navigate('ChatRoom', { spaceId: id, title: name });
    },
    'Could not open chat.',
    { alert: 'Could not open chat' },
  );
  return (
    <>
      <View style={styles.heading}>
        <Kicker text="People in these notes" />
      </View>
      {people.map((person) => (
        <Pointer
          key={person.key}
          title={person.name}
          subtitle={person.subtitle}
          isPerson
          onPress={person.memberId ? () => write.run(person) : undefined}
        />
      ))}
    </>
  );
}

const OPEN: Record<ChatNoteLink['dest'], (suite: Suite) => void> = {
  support: (suite) => suite.navigate('support'),
  sheets: (suite) => suite.navigate('productivity', { screen: 'SheetsList' }),
  docs: (suite) => suite.navigate('productivity', { screen: 'DocsList' }),
};

function Links({ links }: { links: ChatNoteLink[] }) {
  const styles = useListStyles();
  const suite = useNavigation();
  const user = useAuthStore((s) => s.user);
  const open = (dest: ChatNoteLink['dest']) => (user && hasModule(user, dest) ? () => OPEN[dest](suite) : undefined);
  return (
    <>
      <View style={styles.heading}>
        <Kicker text="Linked" />
      </View>
      {links.map(({ key, title, subtitle, dest }) => (
        <Pointer key={key} title={title} subtitle={subtitle} onPress={open(dest)} />
      ))}
    </>
  );
}

type PointerProps = { title: string; subtitle: string; isPerson?: boolean; onPress?: () => void };

function Pointer({ title, subtitle, isPerson, onPress }: PointerProps) {
  const styles = useListStyles();
  const palette = useCalPalette();
  const row = (
    <View style={styles.row}>
      {isPerson && <PersonMark name={title} />}
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.personName}>
          {title}
        </Text>
        <Text numberOfLines={2} style={styles.preview}>
          {subtitle}
        </Text>
      </View>
      {onPress && <Icon icon={ChevronRight} color={palette.muted} size={18} />}
    </View>
  );
  return onPress ? (
    <Tappable label={title} description={[subtitle]} onPress={onPress}>
      {row}
    </Tappable>
  ) : (
    row
  );
}
