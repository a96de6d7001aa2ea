import { useState } from 'react';
import { Text } from 'react-native';

import type { ChatSpace } from '@/shared/chat';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Dialog } from '@/ui/dialogs/Dialog';
import { ErrorLine } from '@/ui/ErrorLine';
import { useAction } from '@/ui/loading/useAction';
import { Pill } from '@/ui/Pill';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { bareName } from '../format';
import { useChatStore } from '../store/chat.store';
import { HomeCard } from './HomeCard';

/** Offers to archive the channels that nobody uses any more, where there are some. Only their managers can do that. */
export function TidyUp({ quiet }: { quiet: ChatSpace[] }) {
  const styles = useStyles();
  const older = quiet.filter(({ isManager }) => isManager);
  const [reviewed, setReviewed] = useState<string[] | null>(null);
  return (
    <>
      {older.length >= 2 && (
        <HomeCard title="Tidy up" tag={<Pill text="Suggestion" />}>
          <Text style={styles.count}>{older.length} older channels</Text>
          <Text style={styles.text}>Archive them to keep the list to channels people use.</Text>
          <SideBySide>
            {older.map(({ id, name }) => (
              <Pill key={id} text={bareName(name ?? '')} />
            ))}
          </SideBySide>
          <QuietButton
            title="Review and archive"
            testID="chat-tidy-review"
            onPress={() => setReviewed(older.map(({ id }) => id))}
          />
        </HomeCard>
      )}
      {reviewed && (
        <TidyDialog channels={older.filter(({ id }) => reviewed.includes(id))} onClose={() => setReviewed(null)} />
      )}
    </>
  );
}

/** Asks which quiet channels to archive. One in which somebody writes meanwhile leaves the list, and is kept. */
function TidyDialog({ channels, onClose }: { channels: ChatSpace[]; onClose: () => void }) {
  const styles = useStyles();
  const archiveSpace = useChatStore((s) => s.archiveSpace);
  const archive = useAction(async () => {
    for (const channel of channels) await archiveSpace(channel);
    onClose();
  }, 'Could not archive channels.');
  return (
    <Dialog title="Archive these channels?" busy={archive.running} onClose={onClose}>
      {channels.map(({ id, name }) => (
        <Text key={id} style={styles.text}>
          {bareName(name ?? '')}
        </Text>
      ))}
      <ErrorLine text={archive.error} />
      <SideBySide wide>
        <QuietButton title="Cancel" testID="chat-tidy-cancel" disabled={archive.running} onPress={onClose} />
        <AccentButton
          title="Confirm"
          compact
          testID="chat-tidy-confirm"
          loading={archive.running}
          onPress={archive.run}
        />
      </SideBySide>
    </Dialog>
  );
}

const useStyles = paletteStyles((c) => ({
  count: { fontSize: 17, fontWeight: '700', color: c.text },
  text: { ...typography.text, lineHeight: 22, color: c.text2 },
}));
