import { AccentButton } from '@/ui/AccentButton';
import { Panel } from '@/ui/Panel';

import { CardTitle, CrmNote } from '../parts';

export const NoLeads = ({ onAdd }: { onAdd: () => void }) => (
  <Panel>
    <CardTitle text="No leads yet" />
    <CrmNote text="A lead is someone you are still qualifying. Convert them onto the pipeline when there is a real deal." />
    <AccentButton title="Add the first lead" onPress={onAdd} />
  </Panel>
);
