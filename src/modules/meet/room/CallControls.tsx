import CircleIcon from 'lucide-react-native/icons/circle';
import Link from 'lucide-react-native/icons/link';
import LogOut from 'lucide-react-native/icons/log-out';
import MicOff from 'lucide-react-native/icons/mic-off';
import PhoneOff from 'lucide-react-native/icons/phone-off';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import UserPlus from 'lucide-react-native/icons/user-plus';

import { meetShareUrl } from '@/api/meet';
import { useAuthStore } from '@/session/auth.store';
import { useRefusal } from '@/session/useRefusal';
import type { HostAction } from '@/shared/requests';
import { confirm } from '@/ui/dialogs/dialogs';
import { Note } from '@/ui/Note';
import { SideBySide } from '@/ui/SideBySide';

import { useCopyLink } from '../useCopyLink';
import { CallChip } from './CallChip';
import { isRoomHost } from './room';
import type { Meeting } from './useMeeting';

type Props = {
  room: Meeting['room'];
  /** Actions of the host alone. */
  host: { run: (action: HostAction['action']) => void; running: boolean };
  onInvite: () => void;
  /** Calls again, after the call has failed. */
  onRetry?: () => void;
  onLeave: () => void;
};

const RED = '#ff7a5c';

export function CallControls({ room, host, onInvite, onRetry, onLeave }: Props) {
  const userId = useAuthStore((s) => s.user?.id);
  const { copied, copy } = useCopyLink(2000);
  const askToEnd = async () => {
    if (await confirm({ title: 'End meeting for everyone?', action: 'End' })) host.run('end');
  };
  const recording = room?.recordingActive ?? false;
  const isHost = room && isRoomHost(room, userId);
  const refusal = useRefusal('meet.record');

  return (
    <>
      <SideBySide>
        <CallChip icon={Link} label={copied ? 'Copied' : 'Link'} onPress={() => room && copy(meetShareUrl(room))} />
        <CallChip icon={UserPlus} label="Invite" onPress={onInvite} />
        {onRetry && <CallChip icon={RefreshCw} label="Retry" onPress={onRetry} />}
        {isHost && (
          <>
            <CallChip
              icon={CircleIcon}
              iconColor={recording ? RED : undefined}
              filled={recording}
              label={recording ? 'Stop' : 'Rec'}
              disabled={host.running || (refusal !== null && !recording)}
              onPress={() => host.run(recording ? 'stop_recording' : 'start_recording')}
            />
            <CallChip icon={MicOff} label="Mute all" disabled={host.running} onPress={() => host.run('mute_all')} />
            <CallChip icon={PhoneOff} color={RED} label="End" disabled={host.running} onPress={askToEnd} />
          </>
        )}
        <CallChip icon={LogOut} color={RED} label="Leave" onPress={onLeave} />
      </SideBySide>
      {isHost && refusal && <Note text={refusal} color="#b5bed8" />}
    </>
  );
}
