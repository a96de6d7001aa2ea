import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { Deal, PipelineStage } from '@/shared/crm';
import { AccentButton } from '@/ui/AccentButton';
import { useForm } from '@/ui/forms/useForm';
import { useAction } from '@/ui/loading/useAction';
import { SideBySide } from '@/ui/SideBySide';

import { closeDateOrNull, looksLikeEmail } from '../format';
import { CrmSheet } from '../frames';
import { CrmChip, CrmField, CrmNote } from '../kit';
import { dollarsToCents } from '../money';

type Props = { stages: PipelineStage[]; onClose: () => void; onCreated: (deal: Deal) => void };

/** Puts a deal on the pipeline. */
export function NewDealSheet({ stages, onClose, onCreated }: Props) {
  const open = stages.filter(({ outcome }) => outcome === 'open');
  const empty = { title: '', amount: '', close: '', person: '', email: '', company: '', stageKey: open[0]?.key };
  const { values: draft, change } = useForm(empty, 'new');
  const field = (name: Exclude<keyof typeof draft, 'stageKey'>) => ({
    value: draft[name],
    onChangeText: (text: string) => change({ [name]: text }),
  });

  const create = useAction(async () => {
    const [title = '', person, email, company] = [draft.title, draft.person, draft.email, draft.company].map((text) =>
      text.trim(),
    );
    if (!title) throw new Error('Give the deal a name.');
    if (!person && !email && !company) throw new Error('Add a person or a company.');
    if (email && !looksLikeEmail(email)) throw new Error('That email does not look right.');
    const deal = requestFrom(draft, ({ amount, stageKey, close }) => ({
      title,
      amountCents: dollarsToCents(amount),
      currency: 'USD',
      stageKey,
      expectedClose: closeDateOrNull(close),
      contactName: person || null,
      contactEmail: email || null,
      accountName: company || null,
    }));
    onCreated(await apiClient.crmCreateDeal(deal));
    onClose();
    sayAloud('Created');
  }, 'Could not create that deal.');

  return (
    <CrmSheet title="New deal" typed={draft} busy={create.running} error={create.error} onClose={onClose}>
      <CrmField label="Deal name" placeholder="Lamps for the lobby" autoFocus {...field('title')} />
      <CrmField label="Amount (USD)" placeholder="12000" keyboardType="decimal-pad" {...field('amount')} />
      <CrmField label="Expected close" placeholder="YYYY-MM-DD" {...field('close')} />
      <CrmField label="Person" placeholder="Ada Byron" {...field('person')} />
      <CrmField label="Email" placeholder="ada@company.com" keyboardType="email-address" {...field('email')} />
      <CrmField label="Company" placeholder="Harbour Hotel" {...field('company')} />
      <CrmNote text="Stage" />
      <SideBySide label="Stage">
        {open.map(({ key, label }) => (
          <CrmChip key={key} label={label} on={draft.stageKey === key} onPress={() => change({ stageKey: key })} />
        ))}
      </SideBySide>
      <CrmNote text="A deal needs a person or a company. The person is saved in Contacts." />
      <AccentButton
        title={create.running ? 'Creating…' : 'Create deal'}
        disabled={create.running}
        onPress={create.run}
      />
    </CrmSheet>
  );
}
