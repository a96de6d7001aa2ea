import { countLabel } from '@/shared/basics/countLabel';
import type { DriveNode, DriveView } from '@/shared/drive';
import { QuietButton } from '@/ui/QuietButton';

import { driveViewTitle } from '../format';
import { PageTitle } from './PageTitle';

const LINES = {
  recent: 'Files you opened or changed, newest first.',
  shared: 'Files and folders other people share with you.',
  starred: 'Files and folders you starred.',
};

type Props = {
  view: Exclude<DriveView, 'my'>;
  /** Everything that the place holds, where that is known. */
  nodes?: DriveNode[];
  onEmptyTrash: (nodes: DriveNode[]) => void;
};

/** The head of every view but My Drive. */
export function PageHead({ view, nodes, onEmptyTrash }: Props) {
  const title = driveViewTitle(view);
  if (view !== 'trash') return <PageTitle title={title} facts={LINES[view]} />;
  return (
    <PageTitle title={title} facts={nodes ? countLabel(nodes.length, 'item') : ''}>
      <QuietButton title="Empty trash" danger disabled={!nodes?.length} onPress={() => nodes && onEmptyTrash(nodes)} />
    </PageTitle>
  );
}
