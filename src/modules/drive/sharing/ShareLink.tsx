import { Text } from 'react-native';

import { useRefusal } from '@/session/useRefusal';
import { capitalized } from '@/shared/basics/capitals';
import type { DriveNode } from '@/shared/drive';
import { useCalPalette } from '@/theme/appearance.store';
import { MONOSPACE } from '@/theme/monospace';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { together, useAction } from '@/ui/loading/useAction';
import { useCopy } from '@/ui/useCopy';

import { ShareSection } from './ShareSection';
import { usePublicLink } from './usePublicLink';

/** The public link in the share sheet. */
export function ShareLink({ node, onChanged }: { node: DriveNode; onChanged: () => void }) {
  const styles = useStyles();
  const { danger, tones } = useCalPalette();
  const { url, maker, rest, folder, loading, ...link } = usePublicLink(node, onChanged);
  const { copied, copy } = useCopy(2000);
  const refusal = useRefusal('drive.links');
  const facts = [url && maker, url && rest, folder].filter((fact) => fact !== undefined);
  const create = useAction(link.create, 'Could not create public link.');
  const revoke = useAction(link.revoke, 'Could not revoke link.');
  const copyLink = useAction(async () => url && copy(url), 'Could not copy to clipboard.');

  return (
    <ShareSection
      title="Anyone with the link"
      hint="No Quorvane account or company domain required. Anyone with the link can view."
    >
      {url && (
        <Text selectable numberOfLines={3} style={styles.url}>
          {url}
        </Text>
      )}
      {facts.map((fact) => (
        <Text key={fact} style={styles.fact}>
          {capitalized(fact)}
        </Text>
      ))}
      {/* One button for both states keeps the focus, and a screen reader says what it has become. */}
      <AccentButton
        title={!url ? 'Create public link' : copied ? 'Copied!' : 'Copy link'}
        loading={!url && (create.running || loading)}
        disabled={!url && refusal !== null}
        onPress={url ? copyLink.run : create.run}
      />
      {url && (
        <AccentButton
          variant="ghost"
          color={tones.bad.fg}
          borderColor={danger}
          title="Turn off link"
          loading={revoke.running}
          onPress={revoke.run}
        />
      )}
      <ErrorLine text={(!url && refusal) || together(create, revoke, copyLink).error} />
    </ShareSection>
  );
}

const useStyles = paletteStyles((c) => ({
  fact: { ...typography.detail, color: c.text2 },
  url: {
    padding: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    fontFamily: MONOSPACE,
    ...typography.caption,
    lineHeight: 18,
    color: c.text,
    backgroundColor: c.input,
  },
}));
