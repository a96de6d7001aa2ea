import { AccentButton } from '@/ui/AccentButton';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';

import { CrmNote } from '../kit';

export const NoLeads = ({ onAdd }: { onAdd: () => void }) => (
  <Panel>
    <Heading text="No leads yet" />
    <CrmNote text="A lead is someone you are still qualifying. Convert them onto the pipeline when there is a real deal." />
    <AccentButton title="Add the first lead" onPress={onAdd} />
  </Panel>
);
