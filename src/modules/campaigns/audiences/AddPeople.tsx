import Check from 'lucide-react-native/icons/check';
import { useState } from 'react';

import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { Chip } from '@/ui/Chip';
import { alert } from '@/ui/dialogs/dialogs';
import { useForm } from '@/ui/forms/useForm';
import { withoutSent } from '@/ui/forms/useTypedText';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { Heading } from '@/ui/Heading';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { Panel } from '@/ui/Panel';
import { SideBySide } from '@/ui/SideBySide';

import { Field } from '../kit';

const NOBODY = { email: '', firstName: '', agreed: 'I asked to receive this mail.' };
const COLUMNS = 'email, first name, tags\n';
const SUPPRESSED = 'This address is suppressed for Campaigns. A previous unsubscribe or bounce still applies.';

/** Takes people onto an audience, with the sentence that they have agreed to. */
export function AddPeople({ audienceId, onAdded }: { audienceId: string; onAdded: () => unknown }) {
  const [isList, setIsList] = useState(false);
  const person = useForm(NOBODY, audienceId);
  const { email, firstName, agreed } = person.values;
  const [imported, setImported] = useState(COLUMNS);
  const list = useForm({ csv: imported }, audienceId);
  const { csv } = list.values;
  useUnsaved({ isChanged: email.trim() !== '' || list.isChanged });
  const consentText = agreed.trim();

  const add = useAction(
    async () => {
      const { added, reason } = await apiClient.addCampaignContact({
        audienceId,
        email: email.trim(),
        ...(firstName.trim() && { firstName: firstName.trim() }),
        consentText,
        source: 'staff mobile',
        positiveAct: true,
      });
      if (!added) return alert('Not added', reason === 'suppressed' ? SUPPRESSED : 'This person was not added.');
      sayAloud('Added');
      person.change((now) => ({
        email: withoutSent(email)(now.email),
        firstName: withoutSent(firstName)(now.firstName),
      }));
      await onAdded();
    },
    undefined,
    { alert: 'Could not add' },
  );
  const importAll = useAction(
    async () => {
      if (!csv.trim() || !consentText) return;
      const source = 'staff mobile import';
      const request = { audienceId, csv, consentText, source };
      const { imported: added, skipped, notes = [] } = await apiClient.importCampaignContacts(request);
      setImported(csv);
      alert('Import', [`${added} added, ${skipped} skipped.`, ...notes].join(' '));
      await onAdded();
    },
    undefined,
    { alert: 'Import failed' },
  );

  return (
    <Panel>
      <Heading text="Add people" />
      <SideBySide>
        <Chip label="One person" selected={!isList} onPress={() => setIsList(false)} />
        <Chip label="Paste a list" selected={isList} onPress={() => setIsList(true)} />
      </SideBySide>
      <Field
        label="What they agreed to"
        hint="Write the sentence they accepted. A box that starts ticked does not count."
        value={agreed}
        onChangeText={(text) => person.change({ agreed: text })}
      />
      {isList ? (
        <>
          <Field
            label="Paste a list"
            multiline
            autoCapitalize="none"
            hint="Columns: email, first name, tags. Separate tags with a vertical bar."
            value={csv}
            onChangeText={(typed) => list.change({ csv: typed })}
          />
          <OutlineButton title="Import" loading={importAll.running} onPress={importAll.run} />
        </>
      ) : (
        <>
          <Field
            label="Email"
            keyboardType="email-address"
            placeholder="kim@example.com"
            testID="contact-email"
            value={email}
            onChangeText={(text) => person.change({ email: text })}
          />
          <Field
            label="First name"
            placeholder="Kim"
            hint="Fills {{first_name}} in the message."
            autoCapitalize="words"
            value={firstName}
            onChangeText={(text) => person.change({ firstName: text })}
          />
          <GoldButton
            icon={Check}
            title="Add person"
            testID="contact-add"
            loading={add.running}
            disabled={email.trim() === '' || consentText === ''}
            onPress={add.run}
          />
        </>
      )}
    </Panel>
  );
}
