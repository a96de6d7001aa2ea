import { useNavigation } from '@react-navigation/native';
import Folder from 'lucide-react-native/icons/folder';
import Mail from 'lucide-react-native/icons/mail';
import Trash2 from 'lucide-react-native/icons/trash-2';
import Video from 'lucide-react-native/icons/video';
import { Text, View } from 'react-native';

import { byId, firstNames } from '@/shared/basics/lists';
import { type Contact, type ContactGroup, contactDisplayName } from '@/shared/contacts';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { HUES } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { useContactsStore } from '../contacts.store';
import { peopleLabel } from '../format';
import { openMail, openMeet } from '../neighbours';

export function GroupCard({ group, people }: { group: ContactGroup; people: Contact[] }) {
  const { name, memberIds, color } = group;
  const styles = useStyles();
  const { danger } = useCalPalette();
  const navigation = useNavigation();
  // The screen says why the action has failed.
  const remove = useAction(
    useContactsStore((s) => s.deleteGroup),
    '',
  );
  const confirmDelete = async () => {
    const message = 'People in the group stay in your address book.';
    if (await confirm({ title: `Delete ${name}?`, message, action: 'Delete' })) remove.run(group);
  };

  const known = byId(people);
  const members = memberIds.flatMap((memberId) => known.get(memberId) ?? []);
  return (
    <Panel>
      <View style={styles.head}>
        <View style={styles.icon}>
          <Icon icon={Folder} color={color ?? HUES.blue} />
        </View>
        <View style={styles.texts}>
          <Text style={styles.name}>{name}</Text>
          <Text style={styles.count}>{peopleLabel(memberIds.length)}</Text>
        </View>
        <View style={styles.remove}>
          <IconButton
            icon={Trash2}
            color={danger}
            label={`Delete ${name}`}
            disabled={remove.running}
            onPress={confirmDelete}
          />
        </View>
      </View>
      {members.length > 0 && <Text style={styles.members}>{firstNames(members.map(contactDisplayName))}</Text>}
      <SideBySide wide>
        <QuietButton icon={Mail} title="Email group" of={name} onPress={() => openMail(navigation)} />
        <QuietButton icon={Video} title="Invite to Meet" of={name} onPress={() => openMeet(navigation)} />
      </SideBySide>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  icon: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: `${HUES.blue}22`,
  },
  texts: { flex: 1 },
  name: { ...typography.body, fontWeight: '700', color: c.text },
  count: { ...typography.detail, color: c.text2 },
  remove: { marginRight: -10 },
  members: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
