import { useState } from 'react';

import { apiClient } from '@/api/client';
import { countLabel } from '@/shared/basics/countLabel';
import type { FormRecord, FormResponse, FormStats } from '@/shared/forms';
import { shareTextFile } from '@/ui/exportFile';
import { Heading } from '@/ui/Heading';
import { useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { FormsList } from '../FormsList';
import { FormsChip, Muted, SectionTitle } from '../kit';
import { type Opened, SelectedForm } from '../SelectedForm';
import { ResponseCard } from './ResponseCard';
import { Summary } from './Summary';

async function load(id: string) {
  const [form, responses, stats] = await Promise.all([
    apiClient.form(id),
    apiClient.formResponses(id),
    apiClient.formStats(id),
  ]);
  return { form, responses, stats };
}

export const FormsResponses = () => (
  <SelectedForm path="responses" load={load} waiting="Loading responses…" fallback="Responses could not be loaded.">
    {(opened) => <Answers {...opened} />}
  </SelectedForm>
);

function Answers({
  form,
  responses,
  stats,
  frame,
}: Opened<{ form: FormRecord; responses: FormResponse[]; stats: FormStats }>) {
  const [view, setView] = useState<'summary' | 'table'>('summary');
  const exporting = useAction(async () => {
    const { filename, csv } = await apiClient.formExport(form.id);
    await shareTextFile(filename, csv, 'text/csv');
  }, 'The CSV was not exported.');
  const { submitted, completion, drafts, spam } = stats;
  const share = completion === null ? '—' : `${completion}%`;
  const isTable = view === 'table';
  return (
    <FormsList
      {...frame}
      error={exporting.error}
      items={isTable ? responses : []}
      renderItem={(response) => <ResponseCard response={response} />}
      empty={isTable ? <Muted text="No responses yet." /> : <Summary stats={stats} responses={responses} />}
      footer={<Muted text={`Drafts ${drafts} · spam ${spam}. Tests are left out of the response count.`} />}
    >
      <SectionTitle
        title={form.name}
        detail={`${countLabel(submitted, 'response')} · ${share} completion`}
        testID="forms-responses"
      />
      <SideBySide>
        <FormsChip label="Summary" selected={!isTable} onPress={() => setView('summary')} />
        <FormsChip label="Table" selected={isTable} onPress={() => setView('table')} />
        <QuietButton
          title={exporting.running ? 'Exporting…' : 'Export'}
          disabled={exporting.running}
          onPress={exporting.run}
        />
      </SideBySide>
      <Muted text="A live Sheets range is not connected. Export downloads a CSV of finished responses." />
      {isTable && responses.length > 0 && <Heading text="Latest responses" />}
    </FormsList>
  );
}
