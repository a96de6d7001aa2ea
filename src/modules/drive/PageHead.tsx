import { View } from 'react-native';

import type { DriveNode, DriveView } from '@/shared/drive';
import { QuietButton } from '@/ui/QuietButton';

import { countLabel, driveViewTitle } from './format';
import { headStyles } from './headStyles';
import { PageTitle } from './PageTitle';

const LINES: Record<Exclude<DriveView, 'my'>, (nodes: DriveNode[]) => string> = {
  recent: () => 'Files you opened or changed, newest first.',
  shared: () => 'Files and folders other people share with you.',
  starred: () => 'Files and folders you starred.',
  trash: ({ length }) => countLabel(length, 'item'),
};

type Props = { view: Exclude<DriveView, 'my'>; nodes: DriveNode[]; onEmptyTrash: () => void };

/** The head of every view but My Drive. */
export const PageHead = ({ view, nodes, onEmptyTrash }: Props) => (
  <View style={headStyles.head}>
    <PageTitle title={driveViewTitle(view)} facts={LINES[view](nodes)} />
    {view === 'trash' && (
      <View style={headStyles.buttons}>
        <QuietButton title="Empty trash" danger onPress={onEmptyTrash} />
      </View>
    )}
  </View>
);
