import Plus from 'lucide-react-native/icons/plus';
import { ActivityIndicator } from 'react-native';

import type { MeetRoom } from '@/shared/meet';
import { GOLD } from '@/theme/palettes';
import { AccentButton } from '@/ui/AccentButton';
import { useToday } from '@/ui/loading/useToday';
import { rowsOf } from '@/ui/page/Page';

import { dateOf, isInCurrentWeek } from '../format';
import { MeetScreen } from '../MeetScreen';
import { useMeetStore } from '../meet.store';
import { PageTitle } from '../PageTitle';
import type { MeetScreenProps } from '../routes';
import { useCopyLink } from '../useCopyLink';
import { useFresh } from '../useFresh';
import { QuietWeek } from './QuietWeek';
import { ScheduledRoom } from './ScheduledRoom';

export function MeetScheduledScreen({ navigation }: MeetScreenProps<'MeetScheduled'>) {
  const today = useToday();
  const rooms = useMeetStore((s) => s.upcoming);
  const { loaded, waiting, frame } = useFresh(
    rooms.length > 0,
    useMeetStore((s) => s.loadUpcoming),
  );
  const { copied, copy } = useCopyLink();

  const schedule = () => navigation.navigate('MeetSchedule', { from: 'scheduled' });
  const start = ({ id, title }: MeetRoom) =>
    navigation.navigate('MeetLobby', { roomIdOrCode: id, title, from: 'scheduled' });
  const thisWeek = rooms.filter((room) => isInCurrentWeek(dateOf(room), today));

  return (
    <MeetScreen
      page="Scheduled"
      {...frame}
      rows={rowsOf(
        rooms,
        (room) => <ScheduledRoom room={room} copied={copied} onCopy={copy} onStart={() => start(room)} />,
        loaded && thisWeek.length < 2 ? <QuietWeek onSchedule={schedule} /> : undefined,
      )}
    >
      <PageTitle
        title="Scheduled & open"
        count={loaded && rooms.length}
        one="meeting coming up"
        many="meetings coming up"
      >
        <AccentButton compact title="Schedule" icon={Plus} onPress={schedule} />
      </PageTitle>
      {waiting && <ActivityIndicator color={GOLD} />}
    </MeetScreen>
  );
}
