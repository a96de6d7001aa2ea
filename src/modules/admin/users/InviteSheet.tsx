import { Text, View } from 'react-native';

import { requestFrom } from '@/api/goesOnFrom';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { alert } from '@/ui/dialogs/dialogs';
import { KickerField } from '@/ui/forms/KickerField';
import { GoldButton } from '@/ui/GoldButton';
import { Kicker } from '@/ui/Kicker';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { SideBySide } from '@/ui/SideBySide';

import { useAdminStore } from '../admin.store';
import { FormSheet } from '../kit';
import { type Invite, inviteDomain, invited, inviteFault, NO_INVITE, readInvite, roleChoices } from './invite';

type Props = { invite: Invite; onChange: (invite: Invite) => void; onClose: () => void };

/** Makes a mailbox for a new colleague. What is typed stays until the invitation has gone out. */
export function InviteSheet({ invite, onChange, onClose }: Props) {
  const styles = useStyles();
  const roles = useAdminStore((s) => s.roles);
  const domain = useAdminStore((s) => inviteDomain(s.domains));
  const inviteUser = useAdminStore((s) => s.inviteUser);
  const change = (fields: Partial<Invite>) => onChange({ ...invite, ...fields });

  const send = useAction(
    async () => {
      await inviteUser(requestFrom(invite, readInvite));
      onChange({ ...NO_INVITE, role: invite.role });
      onClose();
      alert(...invited(invite, domain));
    },
    'Could not send invite.',
    { alert: 'Invite failed' },
  );
  const onInvite = () => {
    const [title, message] = inviteFault(readInvite(invite), domain) ?? [];
    if (title) alert(title, message);
    else send.run();
  };

  return (
    <FormSheet title="Invite user" busy={send.running} onClose={onClose}>
      <View style={styles.field}>
        <KickerField
          label="Local part"
          placeholder="ada"
          autoCapitalize="none"
          value={invite.localPart}
          onChangeText={(localPart) => change({ localPart })}
        />
        <Text style={styles.hint}>{domain ? `@${domain}` : 'Uses the org primary verified domain'}</Text>
      </View>
      <KickerField
        label="Full name"
        placeholder="Ada Lovelace"
        autoCapitalize="words"
        value={invite.fullName}
        onChangeText={(fullName) => change({ fullName })}
      />
      <KickerField
        label="Contact email (optional)"
        placeholder="ada@home.example"
        autoCapitalize="none"
        keyboardType="email-address"
        value={invite.contactEmail}
        onChangeText={(contactEmail) => change({ contactEmail })}
      />
      <View style={styles.field}>
        <Kicker text="Role" />
        <SideBySide label="Role">
          {roleChoices(roles).map((role) => (
            <Chip key={role} label={role} selected={role === invite.role} onPress={() => change({ role })} />
          ))}
        </SideBySide>
      </View>
      <View style={styles.buttons}>
        <GoldButton
          title={send.running ? 'Sending…' : 'Send invite'}
          disabled={send.running || invite.localPart.trim() === ''}
          onPress={onInvite}
        />
        <OutlineButton title="Cancel" disabled={send.running} onPress={onClose} />
      </View>
    </FormSheet>
  );
}

const useStyles = paletteStyles((c) => ({
  field: { gap: spacing.sm },
  hint: { ...typography.detail, color: c.text2 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md },
}));
