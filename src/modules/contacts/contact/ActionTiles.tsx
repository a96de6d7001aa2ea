/*
 * Offers four tiles for reaching a contact. Email, Chat and Meet open the matching module and hand
 * over only the navigation, not the contact. Call alone depends on the contact: it takes the
 * primary phone, turns it into a link and leaves the dialling to the device.
 */
import { useNavigation } from '@react-navigation/native';
import Mail from 'lucide-react-native/icons/mail';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Phone from 'lucide-react-native/icons/phone';
import Video from 'lucide-react-native/icons/video';
import { Linking, Text } from 'react-native';

import type { Contact } from '@/shared/contacts';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { alert } from '@/ui/dialogs/dialogs';
import { Icon, type IconShape } from '@/ui/Icon';
import { SideBySide } from '@/ui/SideBySide';
import { Tappable } from '@/ui/Tappable';

import { contactPrimaryPhone, phoneLink } from '../format';
import { openChat, openMail, openMeet } from '../neighbours';

/** The ways to reach a contact. */
export function ActionTiles({ contact }: { contact: Contact }) {
  const navigation = useNavigation();
  // Without a number the Call tile stays in its place but is disabled, so the other tiles do not
  // move.
  const phone = contactPrimaryPhone(contact);
  const call = () => {
    // openURL rejects where nothing can open the link, as on a tablet without telephony. The alert
    // then shows the number, so it can still be dialled elsewhere.
    if (phone) Linking.openURL(phoneLink(phone)).catch(() => alert('This device cannot make calls', phone));
  };
  return (
    <SideBySide>
      <Action icon={Mail} title="Email" onPress={() => openMail(navigation)} />
      <Action icon={MessageSquare} title="Chat" onPress={() => openChat(navigation)} />
      <Action icon={Video} title="Meet" onPress={() => openMeet(navigation)} />
      <Action icon={Phone} title="Call" disabled={!phone} onPress={call} />
    </SideBySide>
  );
}

type ActionProps = { icon: IconShape; title: string; disabled?: boolean; onPress: () => void };

/**
 * A disabled tile changes twice: its icon turns from gold to muted, and the whole tile fades.
 */
function Action({ icon, title, disabled = false, onPress }: ActionProps) {
  const tile = useTileStyles();
  const { muted } = useCalPalette();
  return (
    <Tappable
      label={title}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [tile.tile, pressed && tile.pressed, disabled && tile.disabled]}
    >
      <Icon icon={icon} color={disabled ? muted : GOLD} />
      <Text style={tile.title}>{title}</Text>
    </Tappable>
  );
}

/**
 * A basis of 45% lets two tiles share a row, 90% and the gap, while a third would need 135%.
 * Growing then fills what is left. This counts on a parent that wraps.
 */
const useTileStyles = paletteStyles((c) => ({
  tile: {
    flexGrow: 1,
    flexBasis: '45%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    minHeight: 52,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
  pressed: { backgroundColor: c.sel },
  disabled: { opacity: 0.4 },
  title: { ...typography.text, fontWeight: '600', color: c.text },
}));
