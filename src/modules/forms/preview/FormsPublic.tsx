import { apiClient } from '@/api/client';
import { FIELD_LABEL } from '@/shared/forms';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { SaidLine } from '@/ui/SaidLine';

import { FormsChrome, Muted, SectionTitle } from '../kit';
import { Missing } from '../Missing';
import { type Opened, SelectedForm } from '../SelectedForm';
import { FormBox } from './FormBox';
import { PublicLink } from './PublicLink';
import { resultLine, usePreview } from './usePreview';

export const FormsPublic = () => (
  <SelectedForm path="public" load={async (id) => ({ form: await apiClient.form(id) })}>
    {(opened) => <Preview {...opened} />}
  </SelectedForm>
);

function Preview({ form, frame }: Opened) {
  const preview = usePreview(form);
  const { schema, submit, result } = preview;
  return (
    <FormsChrome {...frame} error={submit.error}>
      <SectionTitle
        title="Public form"
        detail="What respondents see. Basic fields also work from the web page without JavaScript."
        testID="forms-public"
      />
      <PublicLink form={form} />
      <Missing form={form} />
      <FormBox name={form.publicName ?? form.name} preview={preview} />
      <Panel>
        <Heading text="After submit" />
        <Muted text={schema.settings.confirmation} />
        <Muted text="Add to calendar and get directions are not connected. A test stores a real response and can create a real CRM lead, Help Desk ticket, or Work task. It is marked as a test and left out of the public count." />
        <SaidLine text={result && resultLine(result)} />
      </Panel>
      <Muted
        text={`${FIELD_LABEL.short} and the other built-in fields are on this preview. File upload, rating, signature, contact lookup, and product picker are not.`}
      />
    </FormsChrome>
  );
}
