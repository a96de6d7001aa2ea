import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { countLabel } from '@/shared/basics/countLabel';
import { formatDate } from '@/shared/basics/days';
import type { FileVersion } from '@/shared/suiteFiles';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Panel } from '@/ui/Panel';
import { TextLink } from '@/ui/TextLink';

import { relativeWhen } from '../docText';
import type { DocFile } from './useDocFile';

const QUESTION = { title: 'Restore version?', message: 'Current content will be replaced.', action: 'Restore' };

type Props = { doc: DocFile; onRestored: () => void };

/** The stored versions of a document. What is on the screen is saved before another state takes its place. */
export function DocVersions({ doc: { file, save, replace, readOnly }, onRestored }: Props) {
  const styles = useStyles();
  const versions = useLoaded(
    ['productivity', 'doc versions', file.id],
    () => apiClient.listDocVersions(file.id),
    'Could not load versions.',
  );
  const restore = useAction(
    async ({ id }: FileVersion) => {
      if (!(await confirm(QUESTION))) return;
      await save();
      replace(await apiClient.restoreDocVersion(file.id, id));
      onRestored();
    },
    undefined,
    { alert: 'Error' },
  );
  return (
    <>
      <Text style={styles.line}>Snapshots saved from this document are listed here.</Text>
      <ErrorLine text={versions.error} />
      {versions.data?.length === 0 && <Text style={styles.none}>No versions yet.</Text>}
      {!versions.error &&
        versions.data?.map((version) => (
          <Panel key={version.id}>
            <View style={styles.version}>
              <Text style={styles.author}>{version.createdByName || 'Someone'}</Text>
              <Text style={styles.when}>
                {`${relativeWhen(version.createdAt)} · ${countLabel(version.wordCount, 'word')}`}
              </Text>
              {!readOnly && (
                <TextLink
                  title="Restore"
                  description={[formatDate(new Date(version.createdAt), { dateStyle: 'medium', timeStyle: 'short' })]}
                  disabled={restore.running}
                  onPress={() => restore.run(version)}
                />
              )}
            </View>
          </Panel>
        ))}
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  line: { ...typography.text, lineHeight: 22, color: c.text2 },
  none: { ...typography.text, padding: spacing.lg, textAlign: 'center', color: c.text2 },
  version: { alignItems: 'flex-start', gap: spacing.xs },
  author: { ...typography.name, fontWeight: '700', color: c.text },
  when: { ...typography.note, color: c.text2 },
}));
