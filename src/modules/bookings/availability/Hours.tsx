import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { StaffAvailability } from '@/shared/bookings';
import { useAction } from '@/ui/useAction';
import { useForm } from '@/ui/useForm';
import { useLoaded } from '@/ui/useLoaded';
import { useUnsaved } from '@/ui/useUnsaved';

import { BookingsButton, BookingsCard, ErrorText, Muted } from '../kit';
import { useTold } from '../useOpened';
import { Limits } from './Limits';
import { WeeklyHours } from './WeeklyHours';

type Props = { userId: string; onChange: (isChanged: boolean) => void };

/** One person's hours. Each person has a form of their own, so that nobody gets another one's. */
export function Hours({ userId, onChange }: Props) {
  const { data, error, show } = useLoaded(
    ['bookings', 'availability', userId],
    () => apiClient.bookingsAvailability(userId),
    undefined,
    { anew: true },
  );
  return data ? (
    <HoursForm record={data} onSaved={show} onChange={onChange} />
  ) : (
    <>
      <Muted>Hours load from the people in Admin.</Muted>
      <ErrorText>{error}</ErrorText>
    </>
  );
}

type FormProps = Pick<Props, 'onChange'> & {
  record: StaffAvailability;
  onSaved: (record: StaffAvailability) => void;
};

function HoursForm({ record, onSaved, onChange }: FormProps) {
  const form = useForm(record);
  const { values, change, isChanged } = form;
  const [notice, setNotice] = useState('');
  useUnsaved(form);
  useTold(isChanged, onChange);
  const save = useAction(async () => {
    setNotice('');
    await form.save(async ({ userId }, changes) => {
      // What was changed elsewhere meanwhile stays, such as a day off that the person has taken.
      const newest = await apiClient.bookingsAvailability(userId);
      onSaved(await apiClient.bookingsSaveAvailability({ ...newest, ...changes }));
    });
    setNotice('Hours saved.');
  });
  const copy = useAction(async () => {
    await apiClient.bookingsCopyAvailability();
    setNotice('Copied to the other people.');
  });
  return (
    <>
      <WeeklyHours
        weekly={values.weekly}
        onChange={(weekly) => change({ weekly })}
        copying={copy.running}
        onCopy={copy.run}
      />
      <BookingsCard>
        <Limits values={values} onChange={change} />
        <ErrorText>{save.error ?? copy.error}</ErrorText>
        {notice !== '' && <Muted>{notice}</Muted>}
        <BookingsButton title="Save hours" loading={save.running} onPress={save.run} />
      </BookingsCard>
    </>
  );
}
