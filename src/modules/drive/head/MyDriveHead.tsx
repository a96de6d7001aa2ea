import FolderPlus from 'lucide-react-native/icons/folder-plus';
import Upload from 'lucide-react-native/icons/upload';
import { View } from 'react-native';

import type { DriveNode } from '@/shared/drive';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { myDriveFacts } from '../format';
import { PageTitle } from './PageTitle';

type Props = {
  /** Everything at the top of My Drive, where that is known. */
  nodes?: DriveNode[];
  onNewFolder: () => void;
  onUpload: () => void;
};

export const MyDriveHead = ({ nodes, onNewFolder, onUpload }: Props) => (
  <View style={{ gap: spacing.md }}>
    <PageTitle title="My Drive" facts={myDriveFacts(nodes)} lines={2}>
      <QuietButton title="New folder" icon={FolderPlus} testID="drive-new-folder" onPress={onNewFolder} />
    </PageTitle>
    <SideBySide>
      <AccentButton compact title="Upload" icon={Upload} testID="drive-upload" onPress={onUpload} />
    </SideBySide>
  </View>
);
