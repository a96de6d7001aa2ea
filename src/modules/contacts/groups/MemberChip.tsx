import { Text } from 'react-native';

import { choiceKeys } from '@/platform/keys/arrowKeys';
import { type Contact, contactDisplayName } from '@/shared/contacts';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { ContactAvatar } from '../ContactAvatar';

type Props = {
  contact: Contact;
  checked: boolean;
  /** Whether Tab leads to this person: all people are one stop for keys. */
  isStop: boolean;
  onPress: () => void;
};

/** Somebody who can be in a group. */
export function MemberChip({ contact, checked, isStop, onPress }: Props) {
  const styles = useStyles();
  const name = contactDisplayName(contact);
  return (
    <Tappable
      role="checkbox"
      label={name}
      aria-checked={checked}
      {...choiceKeys(isStop)}
      onPress={onPress}
      style={[styles.chip, checked && styles.checked]}
    >
      <ContactAvatar contact={contact} size={28} />
      <Text numberOfLines={1} style={[styles.name, checked && styles.checkedName]}>
        {name}
      </Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 44,
    maxWidth: '100%',
    paddingLeft: spacing.sm,
    paddingRight: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: c.line2,
  },
  checked: { borderColor: c.accent, backgroundColor: c.sel },
  name: { flexShrink: 1, ...typography.detail, fontWeight: '600', color: c.text2 },
  checkedName: { color: c.text },
}));
