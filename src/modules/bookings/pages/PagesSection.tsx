/*
 * Lists the booking pages with their cards and opens the editor for one of them or for a new one.
 * Pages and services load together, because both the cards and the editor need the services. After
 * a save the list is reloaded first and the editor closes afterwards.
 */
import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { BookingPage } from '@/shared/bookings';
import { AccentButton } from '@/ui/AccentButton';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useCopy } from '@/ui/useCopy';

import { ErrorText, Muted } from '../kit';
import { useOpened } from '../useOpened';
import { PageCard } from './PageCard';
import { PageEditor } from './PageEditor';

export function PagesSection() {
  const { data, error, reload } = useLoaded(['bookings', 'pages'], async () => {
    // Both requests run at once, and if either fails the whole load fails, so pages never appear
    // without their services.
    const [pages, services] = await Promise.all([apiClient.bookingsPages(), apiClient.bookingsServices()]);
    return { pages, services };
  });
  // The empty defaults also apply while loading, which is why the hints below test data as well:
  // otherwise "No booking pages yet." would flash up first.
  const { pages = [], services = [] } = data ?? {};
  // Either 'new' or a page while the editor is open. The editor's key follows it, so moving to
  // another page mounts a fresh form.
  const { opened: edited, open, close, onChange } = useOpened<BookingPage>(pages);
  const [qrText, setQrText] = useState('');
  const { copied, copy } = useCopy();
  const copying = useAction(copy, 'Could not copy the address.');
  return (
    <>
      <AccentButton compact title="New booking page" onPress={() => open('new')} />
      <ErrorText loadError={error}>{copying.error}</ErrorText>
      {data && pages.length === 0 && !edited && <Muted>No booking pages yet.</Muted>}
      {data && services.length === 0 && <Muted>Create a service in Services first, for guests to choose here.</Muted>}
      {pages.map((page) => (
        <PageCard
          key={page.id}
          page={page}
          services={services}
          copied={copied}
          onCopy={copying.run}
          qrText={qrText}
          onQr={setQrText}
          onEdit={() => open(page)}
        />
      ))}
      {edited && (
        <PageEditor
          key={edited === 'new' ? edited : edited.id}
          page={edited === 'new' ? undefined : edited}
          services={services}
          onChange={onChange}
          onSaved={() => reload().then(close)}
          onClose={close}
        />
      )}
    </>
  );
}
