import { useEffect } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import { fetchFile } from '@/session/files';
import type { DriveNode, DriveVersion } from '@/shared/drive';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';
import { alert } from '@/ui/dialogs/dialogs';
import { Sheet } from '@/ui/dialogs/Sheet';
import { ErrorLine } from '@/ui/ErrorLine';
import { Heading } from '@/ui/Heading';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { QuietButton } from '@/ui/QuietButton';
import { saveFile } from '@/ui/saveFile';

import { mayChange, versionFileName } from '../format';
import { VersionRow } from './VersionRow';

type Props = { node: DriveNode; onClose: () => void; onChanged: () => void };

/** What a file has held, to be downloaded or brought back. */
export function VersionsModal({ node, onClose, onChanged }: Props) {
  const { accent, text } = useCalPalette();
  const ask = () => apiClient.listDriveVersions(node.id);
  const { data: versions, error, reload } = useLoaded(['drive', 'versions', node.id], ask, 'Failed to load versions');

  const isUnknown = error !== null && !versions;
  useEffect(() => {
    if (!isUnknown) return;
    alert('Versions', error);
    onClose();
  }, [isUnknown, error, onClose]);

  const bring = async ({ versionId, createdAt }: DriveVersion) =>
    fetchFile(apiClient.driveVersionContentUrl(node.id, versionId), versionFileName(node.name, createdAt));
  const restore = useAction(
    async ({ versionId }: DriveVersion) => {
      await apiClient.restoreDriveVersion(node.id, versionId);
      onChanged();
      alert('Restored', 'This version is now the current file.');
      await reload();
    },
    'Unknown error',
    { alert: 'Restore failed' },
  );

  return (
    <Sheet name={`Versions · ${node.name}`} onClose={onClose}>
      <Heading text={`Versions · ${node.name}`} numberOfLines={1} style={[styles.title, { color: text }]} />
      {versions ? (
        <ScrollView>
          {versions.map((version) => (
            <VersionRow
              key={version.versionId}
              version={version}
              restoringId={restore.runningWith?.[0].versionId}
              onDownload={() => saveFile(bring(version), node.mime)}
              onRestore={mayChange(node) ? () => restore.run(version) : undefined}
            />
          ))}
          <View style={styles.error}>
            <ErrorLine text={error} />
          </View>
        </ScrollView>
      ) : (
        <ActivityIndicator color={accent} style={styles.waiting} />
      )}
      <View style={styles.foot}>
        <QuietButton title="Close" onPress={onClose} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  title: { paddingHorizontal: spacing.xl, paddingVertical: spacing.sm, fontSize: 17, fontWeight: '700' },
  error: { paddingHorizontal: spacing.xl },
  waiting: { padding: spacing.xxxl },
  foot: { paddingTop: spacing.md, paddingHorizontal: spacing.xl },
});
