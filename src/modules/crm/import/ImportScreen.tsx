import { useState } from 'react';

import { apiClient } from '@/api/client';
import { readText } from '@/platform/files/localFiles';
import { pickFiles } from '@/platform/files/pickFiles';
import { unreadColumns } from '@/shared/basics/csv';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { together, useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';
import { SaidLine } from '@/ui/SaidLine';

import { refresh } from '../board';
import { CrmScreen } from '../frames';
import { CrmField, CrmNote, PageHead, useSuccess } from '../kit';
import { changesOf, parseImport, readable, refusalOf } from './csv';

const COLUMNS = 'title, email, name, company, amount, stage, close';
const HEADER = COLUMNS.replaceAll(' ', '');
const TYPES = ['text/csv', 'text/plain', 'text/comma-separated-values', 'public.comma-separated-values-text'];
const NOTHING = { result: '', refusal: '' };

export function ImportScreen() {
  const success = useSuccess();
  const { values, change } = useForm({ text: HEADER }, 'import');
  const { text } = values;
  const [said, setSaid] = useState(NOTHING);
  const [taken, setTaken] = useState(HEADER);

  const bringIn = useAction(async () => {
    setSaid(NOTHING);
    const { unread, rows, refused, changed } = parseImport(text);
    if (rows.length === 0) {
      const reasons = [unreadColumns(unread), 'Add a header row and at least one deal.'];
      throw new Error(refusalOf(refused) || reasons.join(' ').trim());
    }
    if (rows.length > 200) throw new Error('Import up to 200 rows at a time.');
    const { created, skipped, warnings } = await apiClient.crmImport({ rows });
    if (refused.length === 0) setTaken(text);
    const remarks = [...warnings, changesOf(changed), unreadColumns(unread)].filter(Boolean);
    const result = [`Created ${created}. Skipped ${skipped}.`, ...remarks].join(' ');
    setSaid({ result, refusal: refusalOf(refused) });
    refresh();
  }, 'Could not import those rows.');

  const choose = useAction(async () => {
    const [file] = await pickFiles({ type: TYPES, multiple: false });
    if (!file) return;
    change({ text: readable(await readText(file.uri)) });
    setSaid(NOTHING);
  }, 'That file did not open.');

  useUnsaved({ isChanged: ![HEADER, taken.trim(), ''].includes(text.trim()), isSaving: bringIn.running });

  return (
    <CrmScreen title="Import">
      <PageHead title="Import" note="Bring deals in from a CSV. The file stays on this phone until you import it." />
      <Panel>
        <CrmNote text={`Columns: ${COLUMNS}. Amounts are dollars. Up to 200 rows.`} />
        <ErrorLine text={together(choose, bringIn).error ?? said.refusal} />
        <SaidLine color={success} text={said.result} />
        <CrmField label="CSV" multiline value={text} onChangeText={(typed) => change({ text: typed })} />
        <QuietButton title="Choose CSV file" onPress={choose.run} />
        <AccentButton
          title={bringIn.running ? 'Importing…' : 'Import deals'}
          disabled={bringIn.running}
          onPress={bringIn.run}
        />
      </Panel>
    </CrmScreen>
  );
}
