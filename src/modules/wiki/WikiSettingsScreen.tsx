import { useState } from 'react';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { AccentButton } from '@/ui/AccentButton';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';

import { missingSpace } from './format';
import { Paragraph, WikiScreen } from './kit';
import { useWikiOverview } from './useWikiOverview';

const ABOUT = 'Owners manage visibility. Public spaces publish to Help Desk.';
const FOOT =
  'People leave balances and a model answer are not in this app. Promote a note from Notes into a wiki draft. Search, review, and Help Desk publishing are.';

/** The settings of the first space, which is one's own if there is any: its name. */
export function WikiSettingsScreen() {
  const overview = useWikiOverview('Settings could not be loaded.');
  const space = overview.data?.spaces[0];
  const form = useForm({ name: space?.name ?? '' }, space?.id);
  useUnsaved(form);
  const [said, say] = useState(ABOUT);
  const name = form.values.name.trim();
  const save = useAction(async () => {
    if (!space) return;
    await form.save(async (values) => {
      await apiClient.wikiUpdateSpace(
        space.id,
        requestFrom(values, (typed) => ({ name: typed.name.trim() })),
      );
      await overview.reload();
    });
    say('Saved.');
    sayAloud('Saved.');
  }, 'Not saved.');
  return (
    <WikiScreen page="Space settings" loaded={overview} error={save.error}>
      <Paragraph>{missingSpace(overview.data) ?? (save.error ? ABOUT : said)}</Paragraph>
      <LabeledField
        label="Space name"
        autoCapitalize="sentences"
        maxLength={120}
        editable={space?.isOwn !== false}
        hint={space?.isOwn === false ? `Only its owner can change “${space.name}”.` : undefined}
        value={form.values.name}
        onChangeText={(text) => form.change({ name: text })}
        onSubmitEditing={() => space?.isOwn && name && save.run()}
      />
      <AccentButton title="Save" disabled={!space?.isOwn || !name} loading={save.running} onPress={save.run} />
      <Paragraph>{FOOT}</Paragraph>
    </WikiScreen>
  );
}
