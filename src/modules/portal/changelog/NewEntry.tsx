import { apiClient } from '@/api/client';
import { havingSeen } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { PortalSpec } from '@/shared/portal';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';

import { askReaders } from '../askReaders';
import { PortalButton, PortalError, PortalField } from '../kit';

/** What the server compares: the two newest specifications, where there are two. */
const newestPair = ([to, from]: PortalSpec[]) => (from && to ? { fromSpecId: from.id, toSpecId: to.id } : {});

type Props = { portalId: string; specs: PortalSpec[]; onAdded: () => Promise<unknown> };

export function NewEntry({ portalId, specs, onAdded }: Props) {
  const form = useForm({ version: '', title: '', body: '' });
  const { version, title, body } = form.values;
  useUnsaved(form);
  const add = useAction(async () => {
    const seen = await askReaders(portalId, { what: 'this entry', action: 'Add entry' });
    if (!seen) return;
    const entry = { ...form.values, version: version.trim(), title: title.trim(), ...newestPair(specs) };
    await form.save(() => apiClient.portalCreateChangelog(portalId, havingSeen(seen, entry)));
    sayAloud('Added');
    await onAdded();
  }, 'The entry was not saved.');
  const isBlank = [version, title].some((text) => text.trim() === '');
  return (
    <>
      <PortalField label="Version" value={version} onChangeText={(typed) => form.change({ version: typed })} />
      <PortalField label="Title" value={title} onChangeText={(typed) => form.change({ title: typed })} />
      <PortalField label="Notes" multiline value={body} onChangeText={(typed) => form.change({ body: typed })} />
      <PortalError text={add.error} />
      <PortalButton
        title="Add entry"
        busy={add.running && 'Saving…'}
        disabled={portalId === '' || isBlank}
        onPress={add.run}
      />
    </>
  );
}
