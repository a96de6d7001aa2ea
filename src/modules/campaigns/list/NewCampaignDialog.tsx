import Check from 'lucide-react-native/icons/check';
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import { View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { Dialog } from '@/ui/dialogs/Dialog';
import { ErrorLine } from '@/ui/ErrorLine';
import { GoldButton } from '@/ui/GoldButton';
import { Heading } from '@/ui/Heading';
import { IconButton } from '@/ui/IconButton';
import { together, useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { SideBySide } from '@/ui/SideBySide';

import { AudienceChips } from '../AudienceChips';
import { Field, Note } from '../kit';
import { LoadFailure } from '../LoadFailure';
import type { useAudiences } from '../records';
import type { Step, useNewCampaign } from './useNewCampaign';

const STEPS: Record<Step, string> = {
  write: '1  Write',
  audience: '2  Audience',
  test: '3  Test send',
  send: '4  Send',
};

type Props = {
  draft: ReturnType<typeof useNewCampaign>;
  audiences: ReturnType<typeof useAudiences>;
  /** Hides the dialogue and keeps what is in it, as the phone's Back does. */
  onHide: () => void;
  onOpen: (id: string) => void;
};

/** Four steps from a name to a campaign that is on its way, in any order. */
export function NewCampaignDialog({ draft, audiences, onHide, onOpen }: Props) {
  const styles = useStyles();
  const { step, form, save, isSaved } = draft;
  const close = () => {
    draft.clear();
    onHide();
  };
  const open = useAction(async () => {
    const id = await draft.saved();
    close();
    onOpen(id);
  }, 'Could not save');
  const isBusy = save.running || open.running;
  return (
    <Dialog name="New campaign" onClose={onHide} busy={isBusy}>
      <View style={styles.head}>
        <Heading text="New campaign" style={styles.title} />
        <IconButton icon={X} label="Close" onPress={close} />
      </View>
      <ScrollArea style={styles.frame} contentContainerStyle={styles.content}>
        <SideBySide>
          {(Object.keys(STEPS) as Step[]).map((key) => (
            <Chip framed key={key} label={STEPS[key]} selected={key === step} onPress={() => draft.setStep(key)} />
          ))}
        </SideBySide>
        <ErrorLine text={together(save, open).error} />
        <View style={styles.step}>
          <StepContent draft={draft} audiences={audiences} isBusy={isBusy} />
        </View>
      </ScrollArea>
      <SideBySide>
        <OutlineButton title="Cancel" disabled={isBusy} onPress={close} />
        <GoldButton
          icon={Check}
          title={isBusy ? 'Saving…' : 'Save draft'}
          saves={save}
          testID="campaign-dialog-save"
          disabled={isBusy || form.values.name.trim() === ''}
          onPress={save.run}
        />
        {isSaved && <OutlineButton title="Open draft" disabled={isBusy} onPress={open.run} />}
      </SideBySide>
    </Dialog>
  );
}

function StepContent({ draft, audiences, isBusy }: Pick<Props, 'draft' | 'audiences'> & { isBusy: boolean }) {
  const { step, form, isSaved, test, send } = draft;
  const { values, change } = form;
  if (step === 'write')
    return (
      <>
        <Field
          label="Campaign name"
          placeholder="Spring newsletter"
          testID="campaign-name"
          value={values.name}
          onChangeText={(name) => change({ name })}
        />
        <Field
          label="Subject"
          placeholder="Hello {{first_name}}"
          testID="campaign-subject"
          value={values.subject}
          onChangeText={(subject) => change({ subject })}
        />
        <Note text="Next you choose an audience, then send a test to yourself before it goes out." />
      </>
    );
  if (step === 'audience')
    return (
      <>
        <LoadFailure of={audiences} />
        {audiences.data && (
          <AudienceChips
            withNone
            withSize
            audiences={audiences.data}
            chosenId={values.audienceId}
            onChoose={(audienceId) => change({ audienceId })}
          />
        )}
        {audiences.data?.length === 0 && <Note text="Create an audience first if this send needs a list." />}
      </>
    );
  if (step === 'test')
    return (
      <>
        <Note text="A test goes only to you. Save the draft first. The message opens in the editor if you want to rewrite it." />
        <GoldButton
          title="Send test"
          icon={Plus}
          disabled={!isSaved || isBusy}
          loading={test.running}
          onPress={test.run}
        />
      </>
    );
  return (
    <>
      <Note text="Send goes to subscribed people who agreed. It does not run until you confirm." />
      <GoldButton icon={Check} title="Send" disabled={!isSaved || isBusy} loading={send.running} onPress={send.run} />
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { flex: 1, fontSize: 20, fontWeight: '700', color: c.text },
  frame: { flexGrow: 0, flexShrink: 1 },
  content: { gap: spacing.md, paddingVertical: spacing.sm },
  step: { gap: spacing.md, minHeight: 212 }, // With the height of the first step, the dialogue stays where it is.
}));
