import FolderPlus from 'lucide-react-native/icons/folder-plus';
import Upload from 'lucide-react-native/icons/upload';
import { View } from 'react-native';

import type { DriveNode } from '@/shared/drive';
import { AccentButton } from '@/ui/AccentButton';
import { QuietButton } from '@/ui/QuietButton';

import { myDriveFacts } from '../format';
import { headStyles } from './headStyles';
import { PageTitle } from './PageTitle';

type Props = {
  /** Everything at the top of My Drive, where that is known. */
  nodes?: DriveNode[];
  onNewFolder: () => void;
  onUpload: () => void;
};

export const MyDriveHead = ({ nodes, onNewFolder, onUpload }: Props) => (
  <View style={headStyles.head}>
    <PageTitle title="My Drive" facts={myDriveFacts(nodes)} lines={2} />
    <View style={headStyles.buttons}>
      <AccentButton compact title="Upload" icon={Upload} testID="drive-upload" onPress={onUpload} />
      <QuietButton title="New folder" icon={FolderPlus} testID="drive-new-folder" onPress={onNewFolder} />
    </View>
  </View>
);
