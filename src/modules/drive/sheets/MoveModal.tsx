import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Folder from 'lucide-react-native/icons/folder';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';

import { sayAloud } from '@/platform/aloud/sayAloud';
import type { DriveNode } from '@/shared/drive';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Sheet } from '@/ui/dialogs/Sheet';
import { ErrorLine } from '@/ui/ErrorLine';
import { Icon } from '@/ui/Icon';
import { useAction } from '@/ui/loading/useAction';
import { Pill } from '@/ui/Pill';
import { Tappable } from '@/ui/Tappable';

import { Crumbs } from '../Crumbs';
import { useDriveStore } from '../drive.store';
import { useFolderPicker } from './useFolderPicker';

type Props = { node: DriveNode; onClose: () => void; onDone: (parentId: string | null) => void };

/** Moves a file or folder to the folder that the person walks to. */
export function MoveModal({ node, onClose, onDone }: Props) {
  const styles = useStyles();
  const { accent, muted } = useCalPalette();
  const move = useDriveStore((s) => s.move);
  const { listing, folders, loading, error, browseTo } = useFolderPicker(node);
  const target = listing?.breadcrumbs.at(-1);
  const confirm = useAction(async () => {
    // Somebody may have opened the folder to strangers meanwhile. Then the sheet says so.
    await move(node.id, target).catch(async (failure) => {
      await browseTo(target?.id ?? null);
      throw failure;
    });
    onDone(target?.id ?? null);
    onClose();
    sayAloud('Moved');
  }, 'Move failed.');

  return (
    <Sheet tall title={`Move “${node.name}”`} busy={confirm.running} onClose={onClose}>
      <View style={styles.head}>
        <Crumbs isNew crumbs={listing?.breadcrumbs ?? []} onCrumb={browseTo} />
        <ErrorLine text={error ?? confirm.error} />
      </View>
      {loading ? (
        <ActivityIndicator color={accent} style={styles.rest} />
      ) : (
        <ScrollView style={styles.rest}>
          {folders.map(({ id, name, publicLinkEnabled }) => (
            <Tappable
              key={id}
              label={name}
              description={[publicLinkEnabled && 'Public link']}
              onPress={() => browseTo(id)}
              style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            >
              <Icon icon={Folder} color={accent} />
              <Text numberOfLines={1} style={styles.name}>
                {name}
              </Text>
              {publicLinkEnabled && <Pill text="Public link" tone="warning" />}
              <Icon icon={ChevronRight} color={muted} size={18} />
            </Tappable>
          ))}
          {listing && folders.length === 0 && (
            <Text style={styles.none}>No subfolders here. Tap Move here to place it in this folder.</Text>
          )}
        </ScrollView>
      )}
      <View style={styles.foot}>
        {target?.isPublic && (
          <Text style={styles.public}>Anyone with the public link can open what is in this folder.</Text>
        )}
        <AccentButton
          title="Move here"
          of={target?.name ?? 'My Drive'}
          disabled={loading || !listing}
          loading={confirm.running}
          onPress={confirm.run}
        />
        <AccentButton variant="ghost" title="Cancel" onPress={onClose} />
      </View>
    </Sheet>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { gap: spacing.sm, paddingHorizontal: spacing.xl },
  rest: { flex: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 52,
    paddingHorizontal: spacing.xl,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: c.line,
  },
  pressed: { backgroundColor: c.sel },
  name: { flex: 1, ...typography.body, color: c.text },
  none: { padding: spacing.xxl, ...typography.detail, lineHeight: 20, textAlign: 'center', color: c.muted },
  public: { ...typography.detail, textAlign: 'center', color: c.text2 },
  foot: { gap: spacing.sm, paddingTop: spacing.md, paddingHorizontal: spacing.xl },
}));
