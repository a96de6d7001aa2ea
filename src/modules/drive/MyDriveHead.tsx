import FolderPlus from 'lucide-react-native/icons/folder-plus';
import Upload from 'lucide-react-native/icons/upload';
import { View } from 'react-native';

import { AccentButton } from '@/ui/AccentButton';
import { QuietButton } from '@/ui/QuietButton';

import { countLabel } from './format';
import { headStyles } from './headStyles';
import { PageTitle } from './PageTitle';

type Props = { folders: number; files: number; onNewFolder: () => void; onUpload: () => void };

export function MyDriveHead({ folders, files, onNewFolder, onUpload }: Props) {
  const counts = [folders > 0 && countLabel(folders, 'folder'), files > 0 && countLabel(files, 'file')];
  const told = counts.filter(Boolean).join(' · ') || 'Nothing here yet';
  return (
    <View style={headStyles.head}>
      <PageTitle title="My Drive" facts={`${told}. Every upload is virus-scanned before it is stored.`} />
      <View style={headStyles.buttons}>
        <AccentButton compact title="Upload" icon={Upload} testID="drive-upload" onPress={onUpload} />
        <QuietButton title="New folder" icon={FolderPlus} testID="drive-new-folder" onPress={onNewFolder} />
      </View>
    </View>
  );
}
