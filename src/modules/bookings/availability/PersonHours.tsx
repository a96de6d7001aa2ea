import { useState } from 'react';

import { apiClient } from '@/api/client';
import { goingOnFrom, seenBefore } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { StaffAvailability } from '@/shared/bookings';
import { AccentButton } from '@/ui/AccentButton';
import { confirm } from '@/ui/dialogs/dialogs';
import { useForm } from '@/ui/forms/useForm';
import { useTold } from '@/ui/forms/useTold';
import { useTypedText, withoutSent } from '@/ui/forms/useTypedText';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { together, useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { SaidLine } from '@/ui/SaidLine';

import { WEEKDAY_SHORT } from '../format';
import { BookingsCard, ErrorText, Muted } from '../kit';
import { dayOff, wrongDay } from './hours';
import { Limits } from './Limits';
import { WeeklyHours } from './WeeklyHours';

type Props = { userId: string; onChange: (isChanged: boolean) => void };

/** One person's hours. Each person has a form of their own, so that nobody gets another one's. */
export function PersonHours({ userId, onChange }: Props) {
  const { data, error, show, reload } = useLoaded(
    ['bookings', 'availability', userId],
    () => apiClient.bookingsAvailability(userId),
    undefined,
    { anew: true },
  );
  return data ? (
    <HoursForm record={data} onSaved={show} reload={reload} onChange={onChange} />
  ) : (
    <>
      <Muted>Hours load from the people in Admin.</Muted>
      <ErrorText loadError={error} />
    </>
  );
}

type FormProps = Pick<Props, 'onChange'> & {
  record: StaffAvailability;
  onSaved: (record: StaffAvailability) => void;
  reload: () => unknown;
};

function HoursForm({ record, onSaved, reload, onChange }: FormProps) {
  const form = useForm(record, record.userId);
  const { values, change } = form;
  // A day off that is typed and not added yet is saved as well: nobody wants to be booked on it.
  const [day, setDay] = useTypedText(`day off of ${record.userId}`);
  const isChanged = form.isChanged || day.trim() !== '';
  const [notice, setNotice] = useState('');
  useUnsaved({ ...form, isChanged });
  useTold(isChanged, onChange);
  /** The day off that is typed, if any. */
  const typedDays = (refusal: string) => {
    if (day.trim() === '') return [];
    const added = dayOff(day);
    if (typeof added === 'string') throw new Error(`${refusal}: ${added}`);
    return [added];
  };
  const add = useAction(async () => {
    change({ overrides: [...values.overrides, ...typedDays('Not added yet')] });
    sayAloud('Added');
    setDay('');
  });
  const save = useAction(async () => {
    setNotice('');
    const added = typedDays('Not saved yet');
    const wrong = wrongDay(values.weekly);
    if (wrong !== undefined)
      throw new Error(`Not saved yet: ${WEEKDAY_SHORT[wrong]} needs a start like 09:30 and a later end.`);
    await form.save(async (hours) => {
      const request = goingOnFrom(seenBefore(hours) ?? {}, { ...hours, overrides: [...hours.overrides, ...added] });
      onSaved(await apiClient.bookingsSaveAvailability(request));
      if (added.length > 0) setDay(withoutSent(day));
    });
    setNotice('Hours saved.');
  });
  const copy = useAction(async () => {
    setNotice('');
    if (isChanged) throw new Error('Not copied yet: save these hours first.');
    const isSure = await confirm({
      title: 'Copy these hours to all staff?',
      message: 'They replace the hours and limits that the others have now. Nothing brings those back.',
      action: 'Copy to all',
    });
    if (!isSure) return;
    await apiClient.bookingsCopyAvailability(record).finally(reload);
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
        <Limits values={values} day={day} onDay={setDay} onAdd={add.run} onChange={change} />
        <ErrorText>{together(add, save, copy).error}</ErrorText>
        <SaidLine text={notice} />
        <AccentButton compact title="Save hours" loading={save.running} onPress={save.run} />
      </BookingsCard>
    </>
  );
}
