import Copy from 'lucide-react-native/icons/copy';
import Mic from 'lucide-react-native/icons/mic';
import MicOff from 'lucide-react-native/icons/mic-off';
import Video from 'lucide-react-native/icons/video';
import VideoOff from 'lucide-react-native/icons/video-off';
import { Text, View } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import type { MeetRoom } from '@/shared/meet';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';
import { QuietButton } from '@/ui/QuietButton';

import { CameraPreview } from '../CameraPreview';
import { deviceHint, lobbySubtitle } from '../format';
import { RoomCode } from '../RoomCode';
import { DeviceButton } from './DeviceButton';

type Devices = { micOn: boolean; camOn: boolean };
type Props = {
  room: MeetRoom;
  reachable?: boolean;
  devices: Devices;
  onChange: (devices: Devices) => void;
  copied: boolean;
  onCopy: () => void;
  starting: boolean;
  onStart: () => void;
};

/** What people see before a meeting: when it is, and how they will come in. */
export function LobbyPanel({ room, reachable, devices, onChange, copied, onCopy, starting, onStart }: Props) {
  const styles = useStyles();
  const user = useAuthStore((s) => s.user);
  const { micOn, camOn } = devices;
  return (
    <>
      <View style={styles.head}>
        <Kicker text="Ready to start?" />
        <Heading text={room.title} style={styles.title} />
        <Text style={styles.text}>{lobbySubtitle(room, user?.id === room.hostUserId)}</Text>
        <RoomCode code={room.code} />
      </View>
      <CameraPreview
        name={user?.fullName?.trim() || room.hostName || 'You'}
        reachable={reachable}
        cameraOn={camOn}
        tall
      />
      <View style={styles.row}>
        <DeviceButton
          label="Microphone"
          on={micOn}
          icon={micOn ? Mic : MicOff}
          onPress={() => onChange({ ...devices, micOn: !micOn })}
        />
        <DeviceButton
          label="Camera"
          on={camOn}
          icon={camOn ? Video : VideoOff}
          onPress={() => onChange({ ...devices, camOn: !camOn })}
        />
        <Text style={styles.hint}>{deviceHint(micOn, camOn)}</Text>
      </View>
      <View style={styles.row}>
        <QuietButton title={copied ? 'Link copied' : 'Copy link'} icon={Copy} onPress={onCopy} />
        <AccentButton compact title="Start meeting" icon={Video} disabled={starting} onPress={onStart} />
      </View>
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { alignItems: 'flex-start', gap: spacing.sm },
  title: { maxWidth: '100%', fontSize: 26, lineHeight: 32, fontWeight: '700', letterSpacing: -0.4, color: c.text },
  text: { ...typography.text, lineHeight: 22, color: c.text2 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.md },
  hint: { flex: 1, ...typography.detail, lineHeight: 20, color: c.text2 },
}));
