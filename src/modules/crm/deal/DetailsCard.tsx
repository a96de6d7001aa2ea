import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';

import { formatDate } from '@/shared/basics/days';
import type { Deal, PipelineStage } from '@/shared/crm';
import { AccentButton } from '@/ui/AccentButton';
import type { ButtonProps } from '@/ui/Button';
import type { useForm } from '@/ui/forms/useForm';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';

import { ageLabel } from '../format';
import { CrmField, CrmNote, Facts } from '../kit';
import type { Draft } from './draft';
import { OwnerChips } from './OwnerChips';

type Props = {
  deal: Deal;
  stages: PipelineStage[];
  form: ReturnType<typeof useForm<Draft>>;
  busy: boolean;
  refreshing?: boolean;
  saves: ButtonProps['saves'];
  onSave: () => void;
  onDelete: () => void;
};

/** What can be changed about a deal, and the way to be rid of it. */
export function DetailsCard({ deal, stages, form, busy, refreshing, saves, onSave, onDelete }: Props) {
  const { values: draft, change } = form;
  const isFocused = useIsFocused();
  const currency = deal.currency || 'USD';
  const isLost = stages.some(({ key, outcome }) => key === draft.stageKey && outcome === 'lost');
  return (
    <Panel>
      <Heading text="Details" />
      <CrmField label="Name" value={draft.title} onChangeText={(title) => change({ title })} />
      <CrmField
        label={`Amount (${currency})`}
        keyboardType="decimal-pad"
        value={draft.amount}
        onChangeText={(amount) => change({ amount })}
      />
      <CrmField
        label="Expected close"
        placeholder="YYYY-MM-DD"
        value={draft.expectedClose}
        onChangeText={(expectedClose) => change({ expectedClose })}
      />
      <CrmNote text="Owner" />
      <OwnerChips deal={deal} chosen={draft.ownerId} onChoose={(ownerId) => change({ ownerId })} />
      {isLost && (
        <CrmField
          label="Why it was lost"
          placeholder="Timing, price, competitor…"
          value={draft.lostReason}
          onChangeText={(lostReason) => change({ lostReason })}
        />
      )}
      <Facts
        lines={[
          `Created ${formatDate(new Date(deal.createdAt))}`,
          `Updated ${ageLabel(deal.updatedAt)}`,
          `Currency ${currency}`,
        ]}
      />
      <AccentButton saves={saves} title={busy ? 'Saving…' : 'Save deal'} disabled={busy} onPress={onSave} />
      <DeleteButton key={[deal.updatedAt, isFocused, refreshing].join()} busy={busy} onDelete={onDelete} />
    </Panel>
  );
}

/**
 * Deletes the deal. The first press only asks, and asks anew after the person has come back to the deal, or loaded or
 * saved it.
 */
function DeleteButton({ busy, onDelete }: Pick<Props, 'busy' | 'onDelete'>) {
  const [armed, setArmed] = useState(false);
  return (
    <QuietButton
      danger
      title={armed ? 'Delete deal and its notes' : 'Delete'}
      disabled={busy}
      onPress={() => (armed ? onDelete() : setArmed(true))}
    />
  );
}
