/*
 * Edits an existing booking page or makes a new one, depending on whether a page is given. The
 * fields live in a form that reports unsaved changes to the parent through onChange. Saving trims
 * the name, sends the request, waits for onSaved and only then says "Saved" aloud.
 */
import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { BookingPage, BookingService } from '@/shared/bookings';
import { AccentButton } from '@/ui/AccentButton';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { useForm } from '@/ui/forms/useForm';
import { useTold } from '@/ui/forms/useTold';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';

import { BookingsField, ErrorText, OpenedCard } from '../kit';
import { switched } from '../options';

type Props = {
  /** The page that is changed. Without one, a new page is made. */
  page?: BookingPage;
  services: BookingService[];
  onChange: (isChanged: boolean) => void;
  onSaved: () => Promise<unknown>;
  onClose: () => void;
};

/**
 * Doubles as the list of editable fields: the form's type is picked by these keys, so a field
 * added here must also be taken out and passed to useForm below. The const assertions keep status
 * and assignment from widening to plain strings.
 */
const NEW = { name: '', description: '', status: 'draft' as const, serviceIds: [], assignment: 'specific' as const };

export function PageEditor({ page, services, onChange, onSaved, onClose }: Props) {
  // Picks the editable fields alone, so figures such as bookings30d never enter the form or the
  // request.
  const { name, description, status, serviceIds, assignment } = page ?? NEW;
  const form = useForm<Pick<BookingPage, keyof typeof NEW>>(
    { name, description, status, serviceIds, assignment },
    page?.id,
  );
  const { values, change } = form;
  useUnsaved(form);
  useTold(form.isChanged, onChange);
  const save = useAction(() =>
    form.save(
      async (values) => {
        // The Save button tests the trimmed name too, so a name of spaces alone can't be sent.
        const input = requestFrom(values, (typed) => ({ ...typed, name: typed.name.trim() }));
        await (page ? apiClient.bookingsUpdatePage(page.id, input) : apiClient.bookingsCreatePage(input));
        // Awaited, so that the parent's reload comes before the announcement. If the request above
        // fails, neither this nor the announcement runs, and the error shows over the Save button.
        await onSaved();
        sayAloud('Saved');
      },
      { status: values.status },
    ),
  );
  return (
    <OpenedCard>
      <BookingsField label="Name" value={values.name} onChangeText={(text) => change({ name: text })} />
      <BookingsField
        label="Description"
        value={values.description}
        onChangeText={(text) => change({ description: text })}
      />
      <SwitchRow
        title="Live"
        value={values.status === 'live'}
        onChange={(isLive) => change({ status: isLive ? 'live' : 'draft' })}
      />
      {services.map((service) => (
        <SwitchRow
          key={service.id}
          title={service.name}
          value={values.serviceIds.includes(service.id)}
          onChange={(on) => change({ serviceIds: switched(values.serviceIds, service.id, on) })}
        />
      ))}
      <ErrorText>{save.error}</ErrorText>
      <AccentButton
        compact
        title="Save page"
        loading={save.running}
        disabled={values.name.trim() === ''}
        onPress={save.run}
      />
      <QuietButton title="Close" onPress={onClose} />
    </OpenedCard>
  );
}
