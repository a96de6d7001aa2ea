import { apiClient } from '@/api/client';
import type { RelayDomain } from '@/shared/relay';
import { alert, confirm } from '@/ui/dialogs/dialogs';
import { Panel } from '@/ui/Panel';
import { Tappable } from '@/ui/Tappable';
import { TextLink } from '@/ui/TextLink';

import { domainState } from './format';
import { ItemText, Links } from './kit';
import { useChange } from './useChange';

type Props = {
  domain: RelayDomain;
  /** Shows the records of a domain, or of none. */
  onSelect: (domain: RelayDomain | null) => void;
  onChanged: () => Promise<unknown>;
};

export function DomainCard({ domain, onSelect, onChanged }: Props) {
  const { id, domain: name } = domain;
  const change = useChange(onChanged);
  const verify = async () => {
    const checked = await apiClient.verifyRelayDomain(id);
    onSelect(checked);
    if (!checked.verifiedAt) alert('Not verified', `${name} has ${checked.verifyNote}.`);
  };
  const remove = async () => {
    if (!(await confirm({ title: 'Remove domain', message: name, action: 'Remove' }))) return;
    await apiClient.deleteRelayDomain(domain.id, domain);
    onSelect(null);
  };
  return (
    <Panel>
      <Tappable label={name} description={[domainState(domain)]} onPress={() => onSelect(domain)}>
        <ItemText title={name} subtitle={domainState(domain)} />
      </Tappable>
      <Links>
        <TextLink
          title="Verify"
          label={`Verify ${name}`}
          disabled={change.running}
          onPress={() => change.run('Could not verify', verify)}
        />
        <TextLink
          title="Remove"
          label={`Remove ${name}`}
          danger
          disabled={change.running}
          onPress={() => change.run('Could not remove', remove)}
        />
      </Links>
    </Panel>
  );
}
