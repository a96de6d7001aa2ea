/*
 * Edits the billing contact and sends it to the server. The fields start from toContact, where a
 * missing value becomes an empty text, and go back through readContact, which turns an empty text
 * into null again. The overview that the server returns goes to onSaved, so the parent shows what
 * was stored and not what was typed.
 */
import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { useRefusal } from '@/session/useRefusal';
import { countryHint } from '@/shared/basics/countries';
import type { BillingOverview } from '@/shared/billing';
import { alert } from '@/ui/dialogs/dialogs';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';
import { Note } from '@/ui/Note';

import { type Contact, readContact, toContact } from './format';

/**
 * The const assertion keeps each field name as a literal type, so form.values can be read by it,
 * and satisfies rejects a name that Contact lacks. The order here is the order on the screen.
 */
const FIELDS = [
  { field: 'billingEmail', label: 'Billing email', keyboardType: 'email-address' },
  { field: 'alternateEmail', label: 'Alternate email', keyboardType: 'email-address' },
  { field: 'billingCountry', label: 'Billing country', autoCapitalize: 'characters' },
  { field: 'billingStateCode', label: 'Indian state code' },
  { field: 'currency', label: 'Currency', autoCapitalize: 'characters' },
] as const satisfies { field: keyof Contact; label: string; keyboardType?: string; autoCapitalize?: string }[];

/** Who gets the bills, and where they are. */
export function ContactForm({
  overview,
  onSaved,
}: {
  overview: BillingOverview;
  onSaved: (saved: BillingOverview) => void;
}) {
  const form = useForm(toContact(overview), 'billing');
  useUnsaved(form);
  const refusal = useRefusal('billing.manage');
  const save = useAction(
    () =>
      form.save(async (contact) => {
        // The request is awaited before anything else happens, so a refused one reaches neither
        // onSaved nor the message below. readContact throws for a country it can't name, and
        // leaves out an empty currency instead of sending null.
        onSaved(await apiClient.adminUpdateBilling(requestFrom(contact, readContact)));
        alert('Saved', 'Billing details updated.');
      }),
    'Could not update billing.',
    { alert: 'Save failed' },
  );
  return (
    <>
      {FIELDS.map(({ field, ...input }) => (
        <LabeledField
          key={field}
          autoCorrect={false}
          {...input}
          hint={field === 'billingCountry' ? countryHint(form.values.billingCountry) : undefined}
          value={form.values[field]}
          onChangeText={(text) => form.change({ [field]: text })}
        />
      ))}
      <GoldButton
        title={save.running ? 'Saving…' : 'Save'}
        disabled={save.running || refusal !== null}
        onPress={save.run}
      />
      {refusal && <Note text={refusal} />}
    </>
  );
}
