import { apiClient } from '@/api/client';
import { changesFrom } from '@/api/goesOnFrom';
import type { MarketingContact } from '@/shared/marketing';
import { useAction } from '@/ui/useAction';
import { useForm } from '@/ui/useForm';
import { useUnsaved } from '@/ui/useUnsaved';

import { splitTags } from '../format';
import { Field, Note, OutlineButton } from '../kit';

export function PersonEdit({ person, onSaved }: { person: MarketingContact; onSaved: () => unknown }) {
  const form = useForm({ firstName: person.fields?.firstName ?? '', tags: person.tags?.join(', ') ?? '' }, person.id);
  const { values, change } = form;
  useUnsaved(form);
  const save = useAction(
    async () => {
      await form.save(async (typed) => {
        const request = changesFrom(typed, ({ firstName, tags }) => ({
          fields: { firstName: firstName.trim() },
          tags: splitTags(tags),
        }));
        await apiClient.updateCampaignContact(person.id, request);
        await onSaved();
      });
    },
    undefined,
    { alert: 'Could not save' },
  );
  return (
    <>
      <Field
        label="First name"
        autoCapitalize="words"
        value={values.firstName}
        onChangeText={(firstName) => change({ firstName })}
      />
      <Field
        label="Tags"
        hint="Comma separated."
        autoCapitalize="none"
        value={values.tags}
        onChangeText={(tags) => change({ tags })}
      />
      <Note text="The email address stays as recorded. A new address is a new person, with their own consent." />
      <OutlineButton title="Save details" saves={save} loading={save.running} onPress={save.run} />
    </>
  );
}
