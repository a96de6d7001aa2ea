import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { Lead } from '@/shared/crm';
import { AccentButton } from '@/ui/AccentButton';
import { useForm } from '@/ui/forms/useForm';
import { useAction } from '@/ui/loading/useAction';

import { refresh } from '../board';
import { looksLikeEmail } from '../format';
import { CrmSheet } from '../frames';
import { CrmField } from '../kit';

type Props = { onClose: () => void; onAdded: (lead: Lead) => void };

const EMPTY = { contactName: '', contactEmail: '', company: '', source: '' };

export function NewLeadSheet({ onClose, onAdded }: Props) {
  const { values: draft, change } = useForm(EMPTY, 'new');
  const field = (name: keyof typeof draft) => ({
    value: draft[name],
    onChangeText: (text: string) => change({ [name]: text }),
  });

  const add = useAction(async () => {
    const given = (name: keyof typeof draft) => draft[name].trim() || null;
    const [contactName, contactEmail] = [given('contactName'), given('contactEmail')];
    if (!contactName && !contactEmail) throw new Error('A lead needs a person.');
    if (contactEmail && !looksLikeEmail(contactEmail)) throw new Error('That email does not look right.');
    const [company, source] = [given('company'), given('source')];
    const lead = requestFrom(draft, () => ({ contactName, contactEmail, company, source }));
    onAdded(await apiClient.crmCreateLead(lead));
    onClose();
    sayAloud('Added');
    refresh();
  }, 'Could not add that lead.');

  return (
    <CrmSheet title="New lead" typed={draft} busy={add.running} error={add.error} onClose={onClose}>
      <CrmField label="Name" placeholder="Ada Byron" autoFocus {...field('contactName')} />
      <CrmField label="Email" placeholder="ada@company.com" keyboardType="email-address" {...field('contactEmail')} />
      <CrmField label="Company" placeholder="Harbour Hotel" {...field('company')} />
      <CrmField label="Source" placeholder="Website, referral, event" {...field('source')} />
      <AccentButton title={add.running ? 'Saving…' : 'Add lead'} disabled={add.running} onPress={add.run} />
    </CrmSheet>
  );
}
