import { View } from 'react-native';

import type { Document } from '@/shared/docs';
import { isReadOnly } from '@/shared/suiteFiles';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Sheet } from '@/ui/dialogs/Sheet';
import { ScrollArea } from '@/ui/page/ScrollArea';

import type { Sharing } from '../useSharing';
import { AccessList } from './AccessList';
import { AddPeople } from './AddPeople';

type Props = { file: Document; show: (file: Document) => void; sharing: Sharing; onClose: () => void };

/** Shows who has access to a document. Whoever may change it gives access to people, and takes it back. */
export function DocShareSheet({ file, show, sharing, onClose }: Props) {
  return (
    <Sheet tall title={`Share “${file.title}”`} onClose={onClose}>
      <ScrollArea contentContainerStyle={{ gap: spacing.md, padding: spacing.lg }}>
        {!isReadOnly(file) && <AddPeople sharing={sharing} />}
        <AccessList file={file} show={show} members={sharing.members} />
        <View style={{ alignSelf: 'flex-end' }}>
          <AccentButton compact title="Done" onPress={onClose} />
        </View>
      </ScrollArea>
    </Sheet>
  );
}
