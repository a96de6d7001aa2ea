import { apiClient } from '@/api/client';
import { changesFrom, overHeld } from '@/api/goesOnFrom';
import type { MarketingContact } from '@/shared/marketing';
import type { UpdateCampaignContact } from '@/shared/requests';
import { useToldAround } from '@/ui/forms/unsavedPart';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';

import { splitTags } from '../format';
import { Field, Note } from '../kit';

const draftOf = ({ fields, tags }: MarketingContact) => ({
  firstName: fields?.firstName ?? '',
  tags: tags?.join(', ') ?? '',
});

const requestOf = ({ firstName, tags }: ReturnType<typeof draftOf>): UpdateCampaignContact => ({
  fields: { firstName: firstName.trim() },
  tags: splitTags(tags),
});

export function PersonEdit({ person, onSaved }: { person: MarketingContact; onSaved: () => unknown }) {
  const form = useForm(draftOf(person), person.id);
  const { values, change } = form;
  useUnsaved(form);
  useToldAround(form.isChanged);
  const save = useAction(
    async () => {
      await form.save(async (typed) => {
        const { fields, tags } = person;
        const request = overHeld(changesFrom(typed, requestOf), requestOf(draftOf(person)), { fields, tags });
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
