import { apiClient } from '@/api/client';
import { toggled } from '@/shared/basics/lists';
import type { PortalDocPage } from '@/shared/portal';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';

import { PortalButton, PortalError, PortalField } from '../kit';
import { PageChoice } from './PageChoice';

const BLANK = { name: '', pageIds: [] as string[] };

type Props = { portalId: string; pages: PortalDocPage[]; onOpened: (id: string) => Promise<unknown> };

export function NewBranch({ portalId, pages, onOpened }: Props) {
  const form = useForm(BLANK);
  const { name, pageIds } = form.values;
  useUnsaved(form);
  const toggle = (id: string) =>
    form.change(({ pageIds: before }) => ({
      pageIds: toggled(before, id),
    }));
  const open = useAction(async () => {
    let id = '';
    await form.save(async (typed) => {
      const made = await apiClient.portalCreateBranch(portalId, { ...typed, name: name.trim() });
      id = made.id;
    });
    await onOpened(id);
  }, 'The branch was not created.');
  return (
    <>
      <PortalField label="Branch name" value={name} onChangeText={(typed) => form.change({ name: typed })} />
      <PageChoice pages={pages} picked={pageIds} onToggle={toggle} />
      <PortalError text={open.error} />
      <PortalButton
        title="Open branch"
        disabled={portalId === '' || name.trim() === '' || open.running}
        onPress={open.run}
      />
    </>
  );
}
