import Check from 'lucide-react-native/icons/check';
import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { changesFrom, overHeld } from '@/api/goesOnFrom';
import { useAuthStore } from '@/session/auth.store';
import type { CampaignSettings } from '@/shared/marketing';
import type { PatchCampaignSettings } from '@/shared/requests';
import { isAdminUser } from '@/shared/session';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { Heading } from '@/ui/Heading';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';

import { AllowanceCard } from '../AllowanceCard';
import { Field, Note } from '../kit';
import { ResumeButton } from '../ResumeButton';
import { detailsOf, requestOf } from './details';
import { FooterPreview } from './FooterPreview';
import { IdentityFields } from './IdentityFields';
import { SWITCHES } from './switches';

type Props = {
  settings: CampaignSettings;
  onChanged: (settings: CampaignSettings) => void;
  onReload: () => Promise<unknown>;
};

/** The settings. Switches change at once and follow the server; typed texts wait for their button. */
export function SettingsForm({ settings, onChanged, onReload }: Props) {
  const { text } = useCalPalette();
  const isAdmin = useAuthStore(({ user }) => isAdminUser(user?.roles));
  const form = useForm(detailsOf(settings), 'settings');
  const { values, change } = form;
  useUnsaved(form);
  const flip = useAction(
    async (patch: PatchCampaignSettings) => {
      try {
        onChanged(await apiClient.patchCampaignSettings(patch));
      } catch (failure) {
        void onReload();
        throw failure;
      }
    },
    undefined,
    { alert: 'Could not save' },
  );
  const save = useAction(
    () =>
      form.save(async (typed) => {
        const held = { brandColor: settings.brand_color };
        const changes = overHeld(changesFrom(typed, requestOf), detailsOf(settings), held);
        onChanged(await apiClient.patchCampaignSettings(changes));
      }),
    'Could not save',
  );
  const isBusy = flip.running || save.running;
  const { allowance, seatNote } = settings;
  return (
    <>
      {settings.campaigns_paused && (
        <Panel>
          <Text style={{ ...typography.text, color: text }}>Campaigns are paused.</Text>
          <ResumeButton title="Unpause" onResumed={onReload} />
        </Panel>
      )}
      <Panel>
        <Heading text="Footer and from line" />
        <IdentityFields values={values} change={change} />
      </Panel>
      <FooterPreview {...values} />
      <Panel>
        <Heading text="When mail goes out" />
        <Field
          label="Hours between emails"
          keyboardType="numeric"
          hint="The same person waits at least this long."
          value={values.hours}
          onChangeText={(hours) => change({ hours })}
        />
        <Field
          label="Quiet from"
          placeholder="21:00"
          autoCapitalize="none"
          hint="Local account time."
          value={values.quietStart}
          onChangeText={(quietStart) => change({ quietStart })}
        />
        <Field
          label="Quiet until"
          placeholder="08:00"
          autoCapitalize="none"
          hint="Clear both to send at any hour."
          value={values.quietEnd}
          onChangeText={(quietEnd) => change({ quietEnd })}
        />
        {SWITCHES.map(({ reads, sends, hint, stays, ...row }) => {
          const refusal = settings[reads] && !isAdmin ? stays : undefined;
          return (
            <SwitchRow
              key={sends}
              {...row}
              hint={refusal ? `${hint} ${refusal}` : hint}
              value={settings[reads]}
              disabled={isBusy || refusal !== undefined}
              onChange={(on) => flip.run({ [sends]: on })}
            />
          );
        })}
        <ErrorLine text={save.error} />
        <GoldButton
          icon={Check}
          title={isBusy ? 'Saving…' : 'Save settings'}
          testID="campaign-settings-save"
          saves={save}
          disabled={isBusy}
          onPress={save.run}
        />
      </Panel>
      <Heading text="This month" />
      <AllowanceCard allowance={allowance} />
      {[seatNote, allowance.catalogNote, allowance.taxNote].map((note) => note && <Note key={note} text={note} />)}
    </>
  );
}
