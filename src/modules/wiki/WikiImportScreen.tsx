import { useState } from 'react';

import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { AccentButton } from '@/ui/AccentButton';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';

import { missingSpace, spaceToWrite } from './format';
import { Paragraph, WikiScreen } from './kit';
import { useWikiOverview } from './useWikiOverview';

const ABOUT = 'Paste markdown. Pages become drafts. This does not sign in to Confluence or Notion.';
const EMPTY = { text: '' };

export function WikiImportScreen() {
  const { data: overview } = useWikiOverview();
  const spaceId = spaceToWrite(overview);
  const missing = missingSpace(overview);
  const [said, say] = useState(ABOUT);
  const form = useForm(EMPTY);
  useUnsaved(form);
  const bring = useAction(
    () =>
      form.save(async (typed) => {
        const pages = { spaceId: spaceId ?? '', source: 'markdown' as const, ...typed };
        const { created, note } = await apiClient.wikiImport(pages);
        const result = `${created} drafts. ${note}`;
        say(result);
        sayAloud(result);
      }),
    'Import failed.',
  );
  return (
    <WikiScreen page="Import" error={bring.error}>
      <Paragraph>{said}</Paragraph>
      {missing && <Paragraph>{missing}</Paragraph>}
      <LabeledField
        label="Paste"
        multiline
        style={{ minHeight: 160 }}
        value={form.values.text}
        onChangeText={(text) => form.change({ text })}
      />
      <AccentButton
        title="Import as drafts"
        disabled={!spaceId || !form.values.text.trim()}
        loading={bring.running}
        onPress={bring.run}
      />
    </WikiScreen>
  );
}
