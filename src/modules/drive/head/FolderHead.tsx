import FolderPlus from 'lucide-react-native/icons/folder-plus';
import Share2 from 'lucide-react-native/icons/share-2';
import Upload from 'lucide-react-native/icons/upload';
import { StyleSheet, View } from 'react-native';

import type { DriveCrumb, DriveNode } from '@/shared/drive';
import { GOLD } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { Crumbs } from '../Crumbs';
import { folderFacts, mayChange } from '../format';
import { FolderBadge } from '../listing/FolderTile';
import { PageTitle } from './PageTitle';

type Props = {
  page: string;
  crumbs: DriveCrumb[];
  /** Everything in the folder, where that is known. */
  nodes?: DriveNode[];
  isNew: boolean;
  /** The folder's own record, once that has come. Then it can be shared, too. */
  folder?: DriveNode | null;
  onCrumb: (id: string | null, name: string) => void;
  onShare: () => void;
  onUpload: () => void;
  onNewFolder: () => void;
};

export function FolderHead({ page, crumbs, nodes, isNew, folder, ...on }: Props) {
  return (
    <View style={{ gap: spacing.md }}>
      <Crumbs crumbs={crumbs} isNew={isNew} onCrumb={on.onCrumb} />
      <View style={styles.title}>
        <FolderBadge tone={GOLD} />
        <PageTitle title={page} facts={folderFacts(nodes, folder?.shared)} />
      </View>
      {mayChange(folder) && (
        <SideBySide>
          <QuietButton title="Share" icon={Share2} disabled={!folder} onPress={on.onShare} />
          <AccentButton compact title="Upload here" icon={Upload} testID="drive-upload" onPress={on.onUpload} />
          <QuietButton title="New folder" icon={FolderPlus} testID="drive-new-folder" onPress={on.onNewFolder} />
        </SideBySide>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ title: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.md } });
