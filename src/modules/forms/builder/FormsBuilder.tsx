import { apiClient } from '@/api/client';
import { AccentButton } from '@/ui/AccentButton';
import { Panel } from '@/ui/Panel';
import { InView } from '@/ui/page/InView';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { FormsChip, FormsChrome, FormsField, Muted } from '../kit';
import { Missing } from '../Missing';
import { useShowPage } from '../places';
import { type Opened, SelectedForm } from '../SelectedForm';
import { DeleteForm } from './DeleteForm';
import { FieldEditor } from './FieldEditor';
import { FieldTypes } from './FieldTypes';
import { PageCard } from './PageCard';
import { useBuilder } from './useBuilder';
import { usePages } from './usePages';

export const FormsBuilder = () => (
  <SelectedForm path="builder" load={async (id) => ({ form: await apiClient.form(id) })}>
    {(opened) => <Editor {...opened} />}
  </SelectedForm>
);

const SAVING = 'Save stores the draft. Publish copies it to the public page.';

function Editor({ form, show, frame }: Opened) {
  const { content, run, busy, doing, error } = useBuilder({ form, show });
  const { values, change } = content;
  const pages = usePages(content);
  const showPage = useShowPage();
  return (
    <FormsChrome {...frame} error={error}>
      <Muted text={`${form.status} · version ${form.version}. ${SAVING}`} />
      <SideBySide label="Page">
        {pages.pages.map(({ id }, index) => (
          <FormsChip key={id} label={`${index + 1}`} selected={id === pages.page?.id} onPress={() => pages.open(id)} />
        ))}
        <QuietButton title="Preview" onPress={() => showPage('public')} />
      </SideBySide>
      <SideBySide>
        <AccentButton
          compact
          title={busy ? 'Working…' : 'Publish'}
          testID="forms-publish"
          disabled={busy}
          saves={doing('publish')}
          done="Published"
          onPress={() => run('publish')}
        />
        <QuietButton title="Save" disabled={busy} saves={doing('save')} onPress={() => run('save')} />
      </SideBySide>
      <Missing form={form} page="builder" />
      <FieldTypes onAdd={pages.addField} />
      <PageCard form={form} content={content} pages={pages} />
      {pages.field && (
        <InView of={pages.field.id}>
          <FieldEditor
            key={pages.field.id}
            field={pages.field}
            onChange={pages.changeField}
            onRemove={pages.removeField}
          />
        </InView>
      )}
      <Panel>
        <FormsField
          label="Public slug"
          autoCapitalize="none"
          value={values.slug}
          onChangeText={(slug) => change({ slug: slug.toLowerCase() })}
        />
        <FormsField
          label="Confirmation"
          multiline
          value={values.confirmation}
          onChangeText={(confirmation) => change({ confirmation })}
        />
        <FormsField
          label="Response limit"
          placeholder="Empty means no limit"
          inputMode="numeric"
          value={values.limit}
          onChangeText={(limit) => change({ limit })}
        />
      </Panel>
      <QuietButton
        title="Close form"
        disabled={busy}
        saves={doing('close')}
        done="Closed"
        onPress={() => run('close')}
      />
      <DeleteForm onDelete={() => run('remove')} />
    </FormsChrome>
  );
}
