import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { MarketingContact } from '@/shared/marketing';
import { useAction } from '@/ui/useAction';

import { splitTags } from '../format';
import { Field, Note, OutlineButton } from '../kit';

export function PersonEdit({ person, onSaved }: { person: MarketingContact; onSaved: () => unknown }) {
  const [firstName, setFirstName] = useState(person.fields?.firstName ?? '');
  const [tags, setTags] = useState(person.tags?.join(', ') ?? '');
  const save = useAction(
    async () => {
      await apiClient.updateCampaignContact(person.id, {
        fields: { firstName: firstName.trim() },
        tags: splitTags(tags),
      });
      await onSaved();
    },
    undefined,
    { alert: 'Could not save' },
  );
  return (
    <>
      <Field label="First name" autoCapitalize="words" value={firstName} onChangeText={setFirstName} />
      <Field label="Tags" hint="Comma separated." autoCapitalize="none" value={tags} onChangeText={setTags} />
      <Note text="The email address stays as recorded. A new address is a new person, with their own consent." />
      <OutlineButton title="Save details" loading={save.running} onPress={save.run} />
    </>
  );
}
