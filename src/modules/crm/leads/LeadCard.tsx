import { apiClient } from '@/api/client';
import { goingOnFrom } from '@/api/goesOnFrom';
import { CRM_LEAD_STATUSES, type Lead, type LeadStatus } from '@/shared/crm';
import { ErrorLine } from '@/ui/ErrorLine';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { refresh, refreshAfter } from '../board';
import { leadStatusLabel } from '../format';
import { CrmChip, Facts, PersonHead } from '../kit';

/** The statuses that can be chosen. A lead becomes converted by its deal alone. */
const STATUSES = CRM_LEAD_STATUSES.filter((status) => status !== 'converted');

type Props = { lead: Lead; onChanged: (lead: Lead) => void; onConvert: () => void; onOpenDeal: () => void };

export function LeadCard({ lead, onChanged, onConvert, onOpenDeal }: Props) {
  const { id, contactName, contactEmail, company, source, ownerName, status, convertedDealId } = lead;
  const change = useAction(async (next: LeadStatus) => {
    onChanged(await apiClient.crmUpdateLead(id, goingOnFrom({ status }, { status: next })).catch(refreshAfter));
    refresh();
  }, 'Could not update that lead.');
  const name = contactName || company || 'Unnamed lead';
  return (
    <Panel>
      <PersonHead
        initialsOf={contactName || company || ''}
        name={name}
        detail={[contactEmail, company].filter(Boolean).join(' · ') || 'No company yet'}
      />
      <Facts lines={[`Source ${source || '—'}`, `Owner ${ownerName || '—'}`]} />
      <ErrorLine text={change.error} />
      {status === 'converted' && convertedDealId ? (
        <QuietButton title="On the pipeline" of={name} onPress={onOpenDeal} />
      ) : (
        <>
          <SideBySide label={`Status of ${name}`}>
            {STATUSES.map((next) => (
              <CrmChip
                key={next}
                label={leadStatusLabel(next)}
                on={next === status}
                isStop={next === status}
                onPress={() => next !== status && change.run(next)}
              />
            ))}
          </SideBySide>
          <QuietButton
            title={change.running ? 'Saving…' : 'Convert'}
            of={name}
            disabled={change.running}
            onPress={onConvert}
          />
        </>
      )}
    </Panel>
  );
}
