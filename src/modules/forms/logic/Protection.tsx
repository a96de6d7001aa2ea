/*
 * Edits the switches for spam, anonymity and consent, and the consent label. Each control sends
 * only its own key through change, and the values come back from the shared logic state, so
 * nothing here is saved by itself.
 */
import { type FormPage, personalFields } from '@/shared/forms';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';

import { FormsField, Muted } from '../kit';
import type { Logic } from './useLogic';

/**
 * Tied to the type of the logic hook, so a change to its values shows up here as a type error.
 */
type Props = Pick<Logic, 'values' | 'change'> & { pages: FormPage[] };

export function Protection({ values, change, pages }: Props) {
  const { honeypot, anonymous, requireConsent, consentLabel, actions } = values;
  // The pages are those of the loaded form but the actions are the edited ones, so the list
  // follows a mapping before it is saved. Two questions give “Name”, “Email”, and an empty list
  // reads "nothing".
  const dropped = personalFields({ pages, actions }).map(({ label }) => `“${label}”`);
  return (
    <Panel>
      <Heading text="Protection" />
      <SwitchRow
        title="Hidden spam field"
        hint="A filled hidden field is stored as spam and creates no record."
        value={honeypot}
        onChange={(on) => change({ honeypot: on })}
      />
      <SwitchRow
        title="Anonymous mode"
        hint="Name, email, and phone answers are dropped before they are stored."
        value={anonymous}
        onChange={(on) => change({ anonymous: on })}
      />
      {anonymous && <Muted text={`Dropped from this form: ${dropped.join(', ') || 'nothing'}.`} />}
      <SwitchRow
        title="Require consent"
        hint={consentLabel}
        value={requireConsent}
        onChange={(on) => change({ requireConsent: on })}
      />
      <FormsField label="Consent label" value={consentLabel} onChangeText={(text) => change({ consentLabel: text })} />
      <Muted text="Relay double opt-in is not connected. IP addresses are not stored. The rate limit uses a hash that is not shown in the list or the export." />
    </Panel>
  );
}
