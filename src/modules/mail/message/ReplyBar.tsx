import MailOpen from 'lucide-react-native/icons/mail-open';
import Reply from 'lucide-react-native/icons/reply';
import ReplyAll from 'lucide-react-native/icons/reply-all';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

type Props = {
  read: boolean;
  /** Answers the message. It is missing where there is nobody to answer. */
  onReply?: (toAll: boolean) => void;
  onToggleRead: () => void;
};

/** What people do most with a message, within reach of the thumb. */
export function ReplyBar({ read, onReply, onToggleRead }: Props) {
  const styles = useStyles();
  const { link, muted } = useCalPalette();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingBottom: Math.max(bottom, 10) }]}>
      {onReply && (
        <>
          <BarButton icon={Reply} label="Reply" color={link} onPress={() => onReply(false)} />
          <BarButton icon={ReplyAll} label="Reply all" color={link} onPress={() => onReply(true)} />
        </>
      )}
      <BarButton icon={MailOpen} label={read ? 'Unread' : 'Read'} color={muted} onPress={onToggleRead} />
    </View>
  );
}

type ButtonProps = { icon: IconShape; label: string; color: string; onPress: () => void };

function BarButton({ icon, label, color, onPress }: ButtonProps) {
  const styles = useStyles();
  return (
    <Tappable label={label} onPress={onPress} style={({ pressed }) => [styles.button, pressed && styles.pressed]}>
      <Icon icon={icon} color={color} size={20} />
      <Text style={[styles.label, { color }]}>{label}</Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  bar: {
    flexDirection: 'row',
    paddingTop: spacing.xs,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: c.line,
    backgroundColor: c.nav,
  },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 2, minHeight: 48, borderRadius: 12 },
  pressed: { backgroundColor: c.sel },
  label: { ...typography.caption, fontWeight: '600' },
}));
