import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';

import { FormsField, FormsSwitch, Muted } from '../kit';
import type { Logic } from './useLogic';

export function Protection({ values, change }: Pick<Logic, 'values' | 'change'>) {
  const { honeypot, anonymous, requireConsent, consentLabel } = values;
  return (
    <Panel>
      <Heading text="Protection" />
      <FormsSwitch
        label="Hidden spam field"
        detail="A filled hidden field is stored as spam and creates no record."
        value={honeypot}
        onValueChange={(on) => change({ honeypot: on })}
      />
      <FormsSwitch
        label="Anonymous mode"
        detail="Name, email, and phone answers are dropped before they are stored."
        value={anonymous}
        onValueChange={(on) => change({ anonymous: on })}
      />
      <FormsSwitch
        label="Require consent"
        detail={consentLabel}
        value={requireConsent}
        onValueChange={(on) => change({ requireConsent: on })}
      />
      <FormsField label="Consent label" value={consentLabel} onChangeText={(text) => change({ consentLabel: text })} />
      <Muted text="Relay double opt-in is not connected. IP addresses are not stored. The rate limit uses a hash that is not shown in the list or the export." />
    </Panel>
  );
}
