import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';
import { type DirectoryMember, memberName } from '@/shared/directory';
import type { Document } from '@/shared/docs';
import { isReadOnly } from '@/shared/suiteFiles';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { PersonRow } from '@/ui/lists/PersonRow';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';

type Props = { file: Document; show: (file: Document) => void; members: DirectoryMember[] };

/** Who can open a document, the owner first. */
export function AccessList({ file, show, members }: Props) {
  const styles = useStyles();
  const userId = useAuthStore((s) => s.user?.id);
  const canShare = !isReadOnly(file);
  const hasMoved = useRowLeft(file.shares?.length);
  const nameOf = (principal: string) => {
    const member = members.find(({ id }) => principal === `user:${id}`);
    return member ? memberName(member) : principal;
  };
  return (
    <View style={styles.list}>
      <View style={styles.heading}>
        <Kicker text="Who has access" />
      </View>
      <PersonRow name={file.ownerName || 'Owner'} detail={file.ownerId === userId ? 'You' : 'Owner'}>
        <Text style={styles.role}>Owner</Text>
      </PersonRow>
      {canShare && <Text style={styles.note}>Only people you add can open this document.</Text>}
      {file.shares?.map((share) => (
        <Access
          key={share.principal}
          name={nameOf(share.principal)}
          permission={share.permission}
          disabled={hasMoved}
          onRemove={canShare ? async () => show(await apiClient.unshareDoc(file.id, share.principal)) : undefined}
        />
      ))}
    </View>
  );
}

type AccessProps = { name: string; permission: string; disabled: boolean; onRemove?: () => Promise<void> };

function Access({ name, permission, disabled, onRemove }: AccessProps) {
  const remove = useAction(async () => onRemove?.(), undefined, { alert: 'Error' });
  return (
    <PersonRow name={name} detail={permission}>
      {onRemove && (
        <QuietButton
          danger
          title="Remove"
          of={name}
          disabled={disabled}
          fades={false}
          loading={remove.running}
          onPress={remove.run}
        />
      )}
    </PersonRow>
  );
}

const useStyles = paletteStyles((c) => ({
  role: { ...typography.note, color: c.muted },
  note: { ...typography.note, paddingHorizontal: spacing.lg, color: c.text2 },
  // The rows have margins of their own.
  list: { marginHorizontal: -spacing.lg },
  heading: { paddingHorizontal: spacing.lg },
}));
