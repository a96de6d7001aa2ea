import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { FileVersion } from '@/shared/suiteFiles';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { confirm } from '@/ui/dialogs/dialogs';
import { Sheet } from '@/ui/dialogs/Sheet';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useBrandColor } from '@/ui/page/useBrandColor';

import { BrandButton } from '../BrandButton';
import type { SheetFile } from './useSheetFile';

const FAILED = { alert: 'Error' };

type Props = { sheet: SheetFile; onClose: () => void };

/** The stored versions of a spreadsheet. What is on the screen is saved before another state takes its place. */
export function SheetVersions({ sheet: { file, save, replace, readOnly }, onClose }: Props) {
  const styles = useStyles();
  const color = useBrandColor();
  const versions = useLoaded(['productivity', 'sheet versions', file.id], () => apiClient.listSheetVersions(file.id));
  const onSave = useAction(
    async () => {
      await save();
      await apiClient.saveSheetVersion(file.id);
      await versions.reload();
    },
    undefined,
    FAILED,
  );
  const onRestore = useAction(
    async ({ id }: FileVersion) => {
      if (!(await confirm({ title: 'Restore version?', action: 'Restore' }))) return;
      await save();
      replace(await apiClient.restoreSheetVersion(file.id, id));
      onClose();
    },
    undefined,
    FAILED,
  );
  return (
    <Sheet tall title="Version history" onClose={onClose} busy={onRestore.running}>
      {!readOnly && (
        <View style={styles.save}>
          <BrandButton title="Save current version" loading={onSave.running} onPress={onSave.run} />
        </View>
      )}
      <ListFrame
        loaded={versions}
        items={versions.data ?? []}
        empty={<Text style={styles.empty}>No versions yet.</Text>}
        renderItem={(version) => {
          const when = new Date(version.createdAt).toLocaleString();
          return (
            <View style={styles.row}>
              <View style={styles.texts}>
                <Text style={styles.when}>{when}</Text>
                <Text style={styles.who}>{version.createdByName}</Text>
              </View>
              {!readOnly && (
                <Button
                  compact
                  variant="ghost"
                  title="Restore"
                  of={when}
                  color={color}
                  onPress={() => onRestore.run(version)}
                />
              )}
            </View>
          );
        }}
      />
    </Sheet>
  );
}

const useStyles = paletteStyles((c) => ({
  save: { padding: spacing.lg },
  empty: { ...typography.subtitle, padding: spacing.xxxl, textAlign: 'center', color: c.muted },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  texts: { flex: 1 },
  when: { ...typography.text, color: c.text },
  who: { ...typography.note, color: c.muted },
}));
