import { useState } from 'react';

import { apiClient } from '@/api/client';
import { isOpen, type PortalAccess, type PortalSite } from '@/shared/portal';
import { confirm } from '@/ui/dialogs/dialogs';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { together, useAction } from '@/ui/loading/useAction';

import { PortalButton, PortalError, PortalField, PortalNote } from '../kit';

type Fields = Pick<PortalSite, 'name' | 'description' | 'domain' | 'accessMode' | 'status'>;

const BLANK: Fields = { name: '', description: '', domain: '', accessMode: 'public', status: 'draft' };
const NEXT_ACCESS: Record<PortalAccess, PortalAccess> = { public: 'partner', partner: 'internal', internal: 'public' };
const DELETION = {
  title: 'Delete portal',
  message: 'This removes the portal, its pages, and its public address.',
  action: 'Delete',
};

type Props = { site?: PortalSite; onChanged: () => Promise<unknown>; onDeleted: () => Promise<unknown> };

/** The settings of a portal. Without one there is nothing to save, to check or to delete. */
export function SettingsForm({ site, onChanged, onDeleted }: Props) {
  const { name, description, domain, accessMode, status } = site ?? BLANK;
  const form = useForm<Fields>({ name, description, domain, accessMode, status }, site?.id);
  const { values, change } = form;
  useUnsaved(form);
  const id = site?.id ?? '';
  const [found, setFound] = useState<string>();

  const save = useAction(
    () =>
      form.save(
        async (_, changes) => {
          await apiClient.portalUpdate(id, changes);
          setFound(undefined);
          await onChanged();
        },
        { status: values.status, accessMode: values.accessMode },
      ),
    'Settings were not saved.',
  );
  const check = useAction(async () => {
    const { detail } = await apiClient.portalCheckDomain(id);
    setFound(undefined);
    await onChanged();
    setFound(detail);
  }, 'The hostname was not checked.');
  const remove = useAction(async () => {
    if (!(await confirm(DELETION))) return;
    if (site) await apiClient.portalDelete(site.id, site);
    await onDeleted();
  }, 'The portal was not deleted.');
  const steps = together(save, check, remove);
  const isOff = !site || steps.running;

  return (
    <>
      <PortalField label="Name" value={values.name} onChangeText={(typed) => change({ name: typed })} />
      <PortalField
        label="Description"
        multiline
        value={values.description}
        onChangeText={(typed) => change({ description: typed })}
      />
      <PortalField
        label="Custom hostname"
        placeholder="docs.example.com"
        inputMode="url"
        value={values.domain}
        onChangeText={(typed) => change({ domain: typed })}
      />
      <PortalNote
        text={`A hostname check only looks up DNS. This app does not issue a certificate for it. Public reading stays on /read/${site?.slug ?? '…'}.`}
      />
      {site && !isOpen(site) && <PortalNote text="It opens there once the portal is live and public." />}
      <PortalNote
        role="status"
        text={`Domain status: ${site?.domainStatus ?? 'unchecked'}. ${found ?? site?.domainDetail ?? ''}`}
      />
      <PortalButton
        tone="outline"
        title={values.accessMode}
        of="Access"
        onPress={() => change({ accessMode: NEXT_ACCESS[values.accessMode] })}
      />
      <PortalButton
        tone="outline"
        title={values.status === 'live' ? 'Live' : 'Draft'}
        of="Status"
        onPress={() => change({ status: values.status === 'live' ? 'draft' : 'live' })}
      />
      <PortalError text={steps.error} />
      <PortalButton title="Save" busy={save.running && 'Saving…'} saves={save} disabled={isOff} onPress={save.run} />
      <PortalButton tone="outline" title="Check hostname" disabled={isOff} onPress={check.run} />
      <PortalButton tone="danger" title="Delete portal" disabled={isOff} onPress={remove.run} />
    </>
  );
}
