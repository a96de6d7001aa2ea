import Check from 'lucide-react-native/icons/check';
import { useState } from 'react';
import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { keysGoTo } from '@/platform/keys/keysGoOn';
import type { MarketingAudience, SignupForm } from '@/shared/marketing';
import { copyName } from '@/shared/messageText';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { alert, confirm } from '@/ui/dialogs/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { GoldButton } from '@/ui/GoldButton';
import { together, useAction } from '@/ui/loading/useAction';
import { useGoOnWith } from '@/ui/ways/useOpened';

import { AudienceChips } from '../AudienceChips';
import { DeleteLink, Field, Note } from '../kit';
import { useEditor } from '../useRecord';
import { useEndpointOf } from './endpoint';

type Props = { form?: SignupForm; isCopy: boolean; audiences: MarketingAudience[] };

const NEW = { name: '', consentText: 'Send me product news. I can unsubscribe any time.', landingUrl: '' };

function draftOf(form: SignupForm | undefined, isCopy: boolean, [first]: MarketingAudience[]) {
  if (!form) return { ...NEW, audienceId: first?.id ?? '' };
  const { name, consentText, audienceId, landingUrl = '' } = form;
  return { name: isCopy ? copyName(name, 160) : name, consentText, audienceId, landingUrl };
}

/** The record of a form that people sign up with: what they agree to, and which list they get onto. */
export function SignupFormForm({ form, isCopy, audiences }: Props) {
  const { text } = useCalPalette();
  const endpointOf = useEndpointOf();
  const [endpoint, setEndpoint] = useState(form && !isCopy ? endpointOf(form) : '');
  const goOnWith = useGoOnWith();
  const editor = useEditor(draftOf(form, isCopy, audiences), isCopy ? undefined : form?.id, async (typed, id) => {
    if (!typed.audienceId) throw new Error('Create an audience first. A form has to file people somewhere.');
    const request = requestFrom(typed, ({ name, consentText, landingUrl, audienceId }) => ({
      ...(id && { id }),
      name: name.trim(),
      consentText: consentText.trim(),
      audienceId,
      landingUrl: landingUrl.trim(),
    }));
    const saved = await apiClient.saveForm(request);
    setEndpoint(endpointOf(saved));
    goOnWith(saved.id);
    return { id: saved.id, stored: draftOf(saved, false, audiences) };
  });
  const { id, values, change } = editor;
  const save = useAction(async () => {
    await editor.save();
    alert('Saved', 'The public form uses this audience.');
  }, 'Could not save');
  const remove = useAction(async (formId: string) => {
    const question = { title: 'Delete form', message: 'The public link stops working.', action: 'Delete' };
    if (!(await confirm(question))) return;
    await apiClient.deleteForm(formId, editor.stored).catch(async (failure) => {
      const newest = (await apiClient.listForms()).find((one) => one.id === formId);
      if (newest) editor.show(draftOf(newest, false, audiences));
      throw failure;
    });
    editor.leave();
  }, 'Could not delete the form');

  return (
    <>
      {audiences.length === 0 && <Note text="Create an audience before this form can be saved." />}
      <Field
        ref={id ? undefined : keysGoTo}
        label="Form name"
        testID="form-name"
        value={values.name}
        onChangeText={(name) => change({ name })}
      />
      <Field
        label="Consent sentence"
        multiline
        value={values.consentText}
        onChangeText={(consentText) => change({ consentText })}
      />
      <Field
        label="Site Builder page"
        keyboardType="url"
        placeholder="https://example.com/newsletter"
        value={values.landingUrl}
        onChangeText={(landingUrl) => change({ landingUrl })}
      />
      <AudienceChips
        audiences={audiences}
        chosenId={values.audienceId}
        onChoose={(audienceId) => change({ audienceId: audienceId ?? '' })}
      />
      {endpoint !== '' && (
        <Text selectable style={{ ...typography.note, color: text }}>
          {endpoint}
        </Text>
      )}
      <ErrorLine text={together(save, remove).error} />
      <GoldButton
        icon={Check}
        title={save.running ? 'Saving…' : 'Save form'}
        testID="form-save"
        disabled={save.running || values.name.trim() === '' || values.consentText.trim() === ''}
        onPress={save.run}
      />
      {id && <DeleteLink title="Delete form" onPress={() => remove.run(id)} />}
    </>
  );
}
