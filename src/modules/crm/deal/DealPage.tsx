import { apiClient } from '@/api/client';
import { ifThere } from '@/api/errors';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { Deal, PipelineStage } from '@/shared/crm';
import { useCalPalette } from '@/theme/appearance.store';
import { useForm } from '@/ui/forms/useForm';
import { useTypedText } from '@/ui/forms/useTypedText';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { together, useAction } from '@/ui/loading/useAction';
import type { LoadState } from '@/ui/loading/useLoaded';

import { hideDeal, showDeal } from '../board';
import { daysSince, isStalled } from '../format';
import { CrmScreen } from '../frames';
import { CrmNote, PageHead } from '../kit';
import { ActivityCard } from './ActivityCard';
import { ContactCard } from './ContactCard';
import { DetailsCard } from './DetailsCard';
import { draftOf, requestOf } from './draft';
import { NotesCard } from './NotesCard';
import { StageCard } from './StageCard';

type Props = { deal: Deal; stages: PipelineStage[]; loaded: LoadState; onBack: () => void };

export function DealPage({ deal, stages, loaded, onBack }: Props) {
  const { tones } = useCalPalette();
  const form = useForm(draftOf(deal), deal.id);
  const { values: draft, change } = form;
  const step = useTypedText(`next step of ${deal.id}`);
  const note = useTypedText(`note on ${deal.id}`);
  const isWriting = [step, note].some(([text]) => text.trim() !== '');
  const leave = useUnsaved({ ...form, isChanged: form.isChanged || isWriting });

  const saving = useAction(async (chosen?: { stageKey: string }) => {
    await form.save(
      async (_, changes) => showDeal(await apiClient.crmUpdateDeal(deal.id, requestFrom(changes, requestOf))),
      chosen,
    );
    if (chosen) sayAloud('Saved'); // Screen readers need the word: "Mark won" is gone by then, and the button that says it is far below.
  }, 'Could not save that deal.');
  const deleting = useAction(async () => {
    await apiClient.crmDeleteDeal(deal.id, deal).catch(ifThere);
    leave(onBack);
    hideDeal(deal.id);
  }, 'Could not delete that deal.');
  const logging = useAction((log: () => Promise<unknown>) => log(), 'Could not log that activity.');
  const noting = useAction((add: () => Promise<unknown>) => add(), 'Could not add that note.');
  const { running: busy, error } = together(saving, deleting, logging, noting);

  const title = draft.title || deal.title;
  const { accountName, contactName, ownerName } = deal;
  const about = [accountName, contactName, ownerName && `owner ${ownerName}`].filter(Boolean).join(' · ');
  return (
    <CrmScreen title={title} lead="back" onBack={onBack} loaded={loaded} error={error}>
      <PageHead title={title} note={about || 'No company yet'} />
      <StageCard
        deal={deal}
        stages={stages}
        chosen={draft.stageKey}
        busy={busy}
        onChoose={(stageKey) => change({ stageKey })}
        onWon={(stageKey) => saving.run({ stageKey })}
      />
      {isStalled(deal) && (
        <CrmNote
          color={tones.bad.fg}
          text={`No update in ${daysSince(deal.updatedAt)} days. Log the next step below. This does not send mail or book a meeting.`}
        />
      )}
      <ActivityCard dealId={deal.id} busy={busy} onLog={logging.run} step={step} />
      <NotesCard dealId={deal.id} busy={busy} onAdd={noting.run} note={note} />
      <ContactCard deal={deal} />
      <DetailsCard
        deal={deal}
        stages={stages}
        form={form}
        busy={busy}
        refreshing={loaded.refreshing}
        saves={saving}
        onSave={() => saving.run()}
        onDelete={deleting.run}
      />
    </CrmScreen>
  );
}
