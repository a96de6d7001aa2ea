/*
 * Edits a service or makes a new one, and can delete an existing one after a question. The service
 * is turned into a draft in which amounts are text, as typed, and inputOf turns the draft back
 * into a request on saving. Intake draws part of the same form through the same change function.
 * Saving and deleting both end in onSaved, and their errors share one line.
 */
import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { useAuthStore } from '@/session/auth.store';
import { useRefusal } from '@/session/useRefusal';
import { type BookingService, type BookingStaffMember, LOCATION_OPTIONS } from '@/shared/bookings';
import { AccentButton } from '@/ui/AccentButton';
import { Chip } from '@/ui/Chip';
import { confirm } from '@/ui/dialogs/dialogs';
import { useForm } from '@/ui/forms/useForm';
import { useTold } from '@/ui/forms/useTold';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { together, useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { BookingsField, ErrorText, Muted, OpenedCard, OptionRow } from '../kit';
import { BUFFER_OPTIONS, bufferLabel, choices, DURATION_OPTIONS } from '../options';
import { centsOf } from './amounts';
import { draftOf, emptyService, inputOf, serviceInput } from './draft';
import { Intake } from './Intake';

type Props = {
  /** The service that is changed. Without one, a new service is made. */
  service?: BookingService;
  staff: BookingStaffMember[];
  onChange: (isChanged: boolean) => void;
  onSaved: () => Promise<unknown>;
  onClose: () => void;
};

/**
 * Asked before each deletion; nothing is removed until the user agrees.
 */
const QUESTION = {
  title: 'Delete service',
  message: 'Delete this service with its texts and questions? Appointments for it still take place.',
  action: 'Delete',
};

export function ServiceEditor({ service, staff, onChange, onSaved, onClose }: Props) {
  // Decides between the two modes: with an id, saving updates and the Delete button shows; without
  // one, saving creates.
  const id = service?.id;
  // Used for a new service only, as an existing one brings its own currency.
  const currency = useAuthStore(({ user }) => user?.currency);
  // Both ways end in draftOf, so the fields below needn't know whether the service is new. An
  // existing service passes through serviceInput first.
  const form = useForm(draftOf(service ? serviceInput(service) : emptyService(currency)), id);
  const { values, change } = form;
  useUnsaved(form);
  useTold(form.isChanged, onChange);
  const save = useAction(() =>
    form.save(
      async (draft) => {
        // The draft can't be sent as it is: its price and deposit are still text.
        const request = requestFrom(draft, inputOf);
        await (id ? apiClient.bookingsUpdateService(id, request) : apiClient.bookingsCreateService(request));
        // Comes after the request so that the parent reloads what was just stored. A failed
        // request skips it and leaves the editor open with the typed values.
        await onSaved();
        sayAloud('Saved');
      },
      { active: values.active },
    ),
  );
  const remove = useAction(async () => {
    // Cancelling the question ends the action quietly: no request, no error, and the editor stays
    // open.
    if (!service || !(await confirm(QUESTION))) return;
    // Passes the service as it was loaded, not the values typed in the form since.
    await apiClient.bookingsRemoveService(service.id, service);
    await onSaved();
  });
  // Tests the text with the same centsOf that reads amounts elsewhere in this folder, and returns
  // the message to show, or null when the amount can be read.
  const wrongAmount = (typed: string) => (Number.isNaN(centsOf(typed)) ? 'Write an amount like 12.50' : null);
  // Any refusal locks the name and the location label, and its text shows at the name alone. The
  // other fields stay editable.
  const refusal = useRefusal('mail.outside'); // Guests read the name and the place in their letters.
  // One unreadable amount is enough to disable Save. If the price reads well but centsOf gives NaN
  // for the deposit, the first test is false, the second true, and the button stays off.
  const isWrong = wrongAmount(values.price) !== null || wrongAmount(values.deposit) !== null;
  return (
    <OpenedCard>
      <BookingsField
        label="Name"
        value={values.name}
        editable={!refusal}
        error={refusal}
        onChangeText={(name) => change({ name })}
      />
      <BookingsField
        label="Description"
        multiline
        value={values.description}
        onChangeText={(description) => change({ description })}
      />
      <OptionRow
        label="Duration"
        value={values.durationMin}
        options={choices(DURATION_OPTIONS, values.durationMin, (minutes) => `${minutes} min`)}
        onChange={(durationMin) => change({ durationMin })}
      />
      <OptionRow
        label="Buffer after"
        value={values.bufferMin}
        options={choices(BUFFER_OPTIONS, values.bufferMin, bufferLabel)}
        onChange={(bufferMin) => change({ bufferMin })}
      />
      <BookingsField
        label={`Price (${values.currency})`}
        keyboardType="decimal-pad"
        value={values.price}
        error={wrongAmount(values.price)}
        onChangeText={(price) => change({ price })}
      />
      <BookingsField
        label={`Deposit (${values.currency})`}
        keyboardType="decimal-pad"
        value={values.deposit}
        error={wrongAmount(values.deposit)}
        onChangeText={(deposit) => change({ deposit })}
      />
      <BookingsField
        label="Location label"
        value={values.locationLabel}
        editable={!refusal}
        onChangeText={(locationLabel) => change({ locationLabel })}
      />
      <SideBySide label="Location">
        {LOCATION_OPTIONS.map((kind) => (
          <Chip
            key={kind.id}
            label={kind.label}
            selected={kind.id === values.locationKind}
            onPress={() => change({ locationKind: kind.id })}
          />
        ))}
      </SideBySide>
      {values.locationKind === 'meet' && (
        <Muted>
          Each booking gets a Meet call. Only people with an account in your organisation can join it. Other guests are
          asked to write to you.
        </Muted>
      )}
      <BookingsField
        label="Cancellation"
        value={values.cancelPolicy}
        onChangeText={(cancelPolicy) => change({ cancelPolicy })}
      />
      <Intake values={values} staff={staff} onChange={change} />
      <ErrorText>{together(save, remove).error}</ErrorText>
      <AccentButton
        compact
        title="Save service"
        loading={save.running}
        disabled={values.name.trim() === '' || isWrong}
        onPress={save.run}
      />
      {id && <QuietButton title="Delete" disabled={remove.running} onPress={remove.run} />}
      <QuietButton title="Close" onPress={onClose} />
    </OpenedCard>
  );
}
