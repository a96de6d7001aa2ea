import { useState } from 'react';

import { apiClient } from '@/api/client';
import { firstNames } from '@/shared/basics/lists';
import { isOpen, type PortalDocPage } from '@/shared/portal';
import { confirm } from '@/ui/dialogs/dialogs';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { together, useAction } from '@/ui/loading/useAction';
import { SaidLine } from '@/ui/SaidLine';

import { PortalButton, PortalError, PortalField, PortalNote, PortalScreen } from '../kit';
import { usePortal } from '../usePortal';
import { RedirectCard } from './RedirectCard';

const SAMPLE = `# /guides/start | Getting started
Welcome to the API.

@redirect /old /guides/start
`;

const namesOf = (pages: Pick<PortalDocPage, 'title' | 'path'>[]) =>
  firstNames(pages.map(({ title, path }) => `“${title}” (${path})`));

/** Asks before an import replaces pages, and names them. */
function mayReplace(pages: PortalDocPage[]) {
  const message = `This import takes the place of ${namesOf(pages)}. The new text is a draft until you publish it.`;
  const isRead = pages.some(({ status }) => status === 'published');
  const until = isRead ? ' Until then, readers find nothing in its place.' : '';
  return pages.length === 0 || confirm({ title: 'Replace pages?', message: message + until, action: 'Replace' });
}

/** Colleagues may still be writing some of them. */
function mayPublish(drafts: PortalDocPage[]) {
  const forAll = drafts.filter(({ audience }) => audience === 'public');
  const others = drafts.filter(({ audience }) => audience !== 'public');
  const message = [
    forAll.length > 0 && `Everybody who reads this portal sees ${namesOf(forAll)}.`,
    others.length > 0 && `Only people in the app see ${namesOf(others)}.`,
  ];
  const question = { title: 'Publish all drafts?', message: message.filter(Boolean).join(' ') };
  return drafts.length === 0 || confirm({ ...question, action: 'Publish', harmless: true });
}

export function ImportScreen() {
  const loaded = usePortal('redirects', (id) => apiClient.portalRedirects(id), 'Redirects didn’t open.');
  const { data: redirects, portal, portalId, reload } = loaded;
  const hasMoved = useRowLeft(redirects?.length);
  const [imported, setImported] = useState(SAMPLE);
  const [result, setResult] = useState('');
  const form = useForm({ markdown: imported });
  const { markdown } = form.values;
  useUnsaved(form);

  const bringIn = useAction(async () => {
    const replaced = await apiClient.portalReplacedByImport(portalId, markdown);
    if (!(await mayReplace(replaced))) return;
    const { created, updated, redirects: moved } = await apiClient.portalImport(portalId, markdown, replaced);
    setImported(markdown);
    setResult(`Created ${created}, updated ${updated}, redirects ${moved}.`);
    await reload();
  }, 'The import failed.');
  const publish = useAction(async () => {
    const drafts = (await apiClient.portalPages(portalId)).filter(({ status }) => status === 'draft');
    if (!(await mayPublish(drafts))) return;
    const { published } = await apiClient.portalPublishDrafts(portalId, { drafts, isOpen: portal && isOpen(portal) });
    setResult(`Published ${published} drafts.`);
  }, 'Drafts were not published.');
  const steps = together(bringIn, publish);
  const isOff = portalId === '' || steps.running;

  return (
    <PortalScreen page="Import" loaded={loaded}>
      <PortalNote text="Markdown sections become draft pages. A line starting with @redirect stores a redirect now. Vendor importers are not included." />
      <PortalField
        label="Markdown"
        multiline
        value={markdown}
        onChangeText={(typed) => form.change({ markdown: typed })}
      />
      <PortalError text={steps.error} />
      <SaidLine text={result} />
      <PortalButton
        title="Import as drafts"
        busy={bringIn.running && 'Importing…'}
        disabled={isOff}
        onPress={bringIn.run}
      />
      <PortalButton tone="outline" title="Publish all drafts" disabled={isOff} onPress={publish.run} />
      {redirects?.map((redirect) => (
        <RedirectCard key={redirect.id} redirect={redirect} disabled={hasMoved} onRemoved={reload} />
      ))}
    </PortalScreen>
  );
}
