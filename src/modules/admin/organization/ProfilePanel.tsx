import { View } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { useRefusal } from '@/session/useRefusal';
import type { Organization } from '@/shared/admin';
import { alert } from '@/ui/dialogs/dialogs';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { Heading } from '@/ui/Heading';
import { useAction } from '@/ui/loading/useAction';
import { Note } from '@/ui/Note';
import { Panel } from '@/ui/Panel';

import { StatusPill } from './Identity';
import { ProfileFact } from './ProfileField';
import { ProfileFields } from './ProfileFields';
import { profileFault, readProfile, toForm } from './profile';
import type { Overview } from './useOrganization';

type Props = Pick<Overview, 'organization' | 'currencies'> & { onSaved: (organization: Organization) => void };

/** Changes what the organisation says of itself. */
export function ProfilePanel({ organization, currencies, onSaved }: Props) {
  const form = useForm(toForm(organization), 'organization');
  useUnsaved(form);
  const refusal = useRefusal('organization.manage');

  const save = useAction(
    () =>
      form.save(async (values) => {
        onSaved(await apiClient.adminUpdateOrganization(requestFrom(values, readProfile)));
        alert('Saved', 'Company profile updated.');
      }),
    'Could not save the profile.',
    { alert: 'Save failed' },
  );
  const onSave = () => {
    const fault = profileFault(readProfile(form.values));
    if (fault) alert(...fault);
    else save.run();
  };

  return (
    <Panel>
      <Heading text="Company profile" />
      <ProfileFields values={form.values} change={form.change} currencies={currencies} />
      <ProfileFact label="Status">
        <View style={{ alignItems: 'flex-start' }}>
          <StatusPill status={organization.status} />
        </View>
      </ProfileFact>
      <GoldButton
        title={save.running ? 'Saving…' : 'Save changes'}
        disabled={save.running || refusal !== null}
        onPress={onSave}
      />
      {refusal && <Note text={refusal} />}
    </Panel>
  );
}
