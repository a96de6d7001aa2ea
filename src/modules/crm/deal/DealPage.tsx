import { apiClient } from '@/api/client';
import { ifThere } from '@/api/errors';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { Deal, PipelineStage } from '@/shared/crm';
import { useCalPalette } from '@/theme/appearance.store';
import { useForm } from '@/ui/forms/useForm';
import { useTypedText } from '@/ui/forms/useTypedText';
import { useUnsaved } from '@/ui/forms/useUnsaved';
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
import { useTurns } from './useTurns';

const NOT_SAVED = 'Could not save that deal.';

type Props = { deal: Deal; stages: PipelineStage[]; loaded: LoadState; onBack: () => void };

export function DealPage({ deal, stages, loaded, onBack }: Props) {
  const { tones } = useCalPalette();
  const form = useForm(draftOf(deal), deal.id);
  const { values: draft, change } = form;
  const [step, setStep] = useTypedText(`next step of ${deal.id}`);
  const [note, setNote] = useTypedText(`note on ${deal.id}`);
  const turns = useTurns();
  const leave = useUnsaved({ ...form, isChanged: form.isChanged || Boolean(step.trim() || note.trim()) });

  const save = (chosen?: { stageKey: string }) =>
    turns.take(async () => {
      await form.save(
        async (_, changes) => showDeal(await apiClient.crmUpdateDeal(deal.id, requestFrom(changes, requestOf))),
        chosen,
      );
      if (chosen) sayAloud('Saved'); // Screen readers need the word: "Mark won" is gone by then, and the button that says it is far below.
    }, NOT_SAVED);
  const remove = () =>
    turns.take(async () => {
      await apiClient.crmDeleteDeal(deal.id, deal).catch(ifThere);
      leave(onBack);
      hideDeal(deal.id);
    }, 'Could not delete that deal.');

  const title = draft.title || deal.title;
  const { accountName, contactName, ownerName } = deal;
  const about = [accountName, contactName, ownerName && `owner ${ownerName}`].filter(Boolean).join(' · ');
  return (
    <CrmScreen title={title} lead="back" onBack={onBack} loaded={loaded} error={turns.error}>
      <PageHead title={title} note={about || 'No company yet'} />
      <StageCard
        deal={deal}
        stages={stages}
        chosen={draft.stageKey}
        busy={turns.busy}
        onChoose={(stageKey) => change({ stageKey })}
        onWon={(stageKey) => save({ stageKey })}
      />
      {isStalled(deal) && (
        <CrmNote
          color={tones.bad.fg}
          text={`No update in ${daysSince(deal.updatedAt)} days. Log the next step below. This does not send mail or book a meeting.`}
        />
      )}
      <ActivityCard dealId={deal.id} turns={turns} title={step} onTitle={setStep} />
      <NotesCard dealId={deal.id} turns={turns} text={note} onText={setNote} />
      <ContactCard deal={deal} />
      <DetailsCard
        deal={deal}
        stages={stages}
        form={form}
        busy={turns.busy}
        refreshing={loaded.refreshing}
        saves={{ running: turns.doing === NOT_SAVED, error: turns.error }}
        onSave={() => save()}
        onDelete={remove}
      />
    </CrmScreen>
  );
}
