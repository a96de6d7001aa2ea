import Mic from 'lucide-react-native/icons/mic';
import MicOff from 'lucide-react-native/icons/mic-off';
import Video from 'lucide-react-native/icons/video';
import VideoOff from 'lucide-react-native/icons/video-off';
import { KeyboardAvoidingView, Text, View } from 'react-native';

import { meetShareUrl } from '@/api/meet';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/forms/LabeledField';
import { Toggle } from '@/ui/forms/Toggle';
import { Heading } from '@/ui/Heading';
import { Icon, type IconShape } from '@/ui/Icon';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { useBrandColor } from '@/ui/page/useBrandColor';
import { Tappable } from '@/ui/Tappable';

import { meetStatusLabel } from '../format';
import { useCopyLink } from '../useCopyLink';
import { BrandButton } from './BrandButton';
import type { Meeting } from './useMeeting';

type Props = { meeting: Meeting; title?: string; roomIdOrCode: string; onLeave: () => void };

export function JoinForm({ meeting, title, roomIdOrCode, onLeave }: Props) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  const { copied, copy } = useCopyLink(2000);
  const { room, me, change, error, join } = meeting;
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.frame}>
      <ScrollArea contentContainerStyle={styles.page}>
        <View style={styles.head}>
          <Heading text={room?.title || title || 'Join meeting'} style={styles.title} />
          <Text style={styles.text}>
            {room
              ? `${meetStatusLabel(room.status)} · Host ${room.hostName} · Code ${room.code}`
              : `Code or id: ${roomIdOrCode}`}
          </Text>
        </View>
        <LabeledField
          label="Your name"
          placeholder="Display name"
          autoCapitalize="words"
          value={me.name}
          onChangeText={(name) => change({ name })}
        />
        <Device label="Microphone" icons={[Mic, MicOff]} on={me.micOn} onChange={(micOn) => change({ micOn })} />
        <Device label="Camera" icons={[Video, VideoOff]} on={me.camOn} onChange={(camOn) => change({ camOn })} />
        <ErrorLine text={error} />
        <BrandButton title="Join now" loading={join.running} onPress={join.run} />
        {room && (
          <BrandButton
            title={copied ? 'Link copied' : 'Copy join link'}
            variant="ghost"
            onPress={() => copy(meetShareUrl(room))}
          />
        )}
        <Tappable label="Cancel" onPress={onLeave} style={styles.cancel}>
          <Text style={{ ...typography.body, color: muted }}>Cancel</Text>
        </Tappable>
      </ScrollArea>
    </KeyboardAvoidingView>
  );
}

type DeviceProps = {
  label: string;
  icons: [on: IconShape, off: IconShape];
  on: boolean;
  onChange: (on: boolean) => void;
};

function Device({ label, icons: [On, Off], on, onChange }: DeviceProps) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  const brandColor = useBrandColor();
  return (
    <View style={styles.device}>
      <Icon icon={on ? On : Off} color={on ? brandColor : muted} size={22} />
      <Text style={styles.label}>{label}</Text>
      <Toggle label={label} value={on} color={brandColor} onChange={onChange} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  frame: { flex: 1 },
  page: { gap: spacing.lg, padding: spacing.xl },
  head: { gap: spacing.xs },
  title: { fontSize: 24, lineHeight: 30, fontWeight: '700', letterSpacing: -0.3, color: c.text },
  text: { ...typography.text, lineHeight: 22, color: c.text2 },
  device: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 44 },
  label: { flex: 1, ...typography.body, color: c.text },
  cancel: { alignItems: 'center', justifyContent: 'center', minHeight: 44 },
}));
