/*
 * Draws what a person sees while not yet in a meeting: loading, waiting to be let in, or refused.
 * The three views share Centred, which lays out the words and also speaks them. They hold no state
 * of the meeting themselves; texts and actions come from useMeeting, and leaving is up to the
 * parent.
 */
import { type ReactNode, useEffect } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';

import { sayAloud } from '@/platform/aloud/sayAloud';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { Heading } from '@/ui/Heading';
import { useBrandColor } from '@/ui/page/useBrandColor';

import { BrandButton } from './BrandButton';
import type { Meeting } from './useMeeting';

type Props = { meeting: Meeting; onLeave: () => void };

export function LoadingMeeting() {
  const brandColor = useBrandColor();
  return (
    <Centred text="Loading meeting…">
      <ActivityIndicator size="large" color={brandColor} />
    </Centred>
  );
}

/**
 * The room may not be loaded yet, so its title and code appear only once it is there. Checking
 * again keeps this view until the answer is a call or a refusal; a failed request shows its error
 * here and the person goes on waiting.
 */
export const WaitingRoom = ({ meeting: { room, error, checkAgain }, onLeave }: Props) => (
  <Centred title="Waiting room" text="The host will let you in shortly.">
    {room && <Fact text={`${room.title} · ${room.code}`} />}
    <ErrorLine text={error} />
    <BrandButton title="Check again" loading={checkAgain.running} onPress={checkAgain.run} />
    <BrandButton title="Leave" variant="ghost" onPress={onLeave} />
  </Centred>
);

/**
 * Trying again sends no request by itself: it sets the phase to "prejoin", from where the person
 * can join anew. The error can be null, hence the general text.
 */
export const JoinRefused = ({ meeting: { error, tryAgain }, onLeave }: Props) => (
  <Centred title="Couldn’t join" text={error ?? 'Something went wrong.'}>
    <BrandButton title="Try again" onPress={tryAgain} />
    <BrandButton title="Back" variant="ghost" onPress={onLeave} />
  </Centred>
);

function Centred({ title, text, children }: { title?: string; text: string; children: ReactNode }) {
  const styles = useStyles();
  // Speaks when the view appears and again only when its words change, so other renders do not
  // repeat them. Without a title, as while loading, the text is spoken alone.
  useEffect(() => sayAloud(title ? `${title}: ${text}` : text), [title, text]);
  return (
    <View style={styles.page}>
      {title && <Heading text={title} style={styles.title} />}
      <Text style={styles.text}>{text}</Text>
      <View style={styles.rest}>{children}</View>
    </View>
  );
}

function Fact({ text }: { text: string }) {
  const styles = useStyles();
  return <Text style={styles.fact}>{text}</Text>;
}

const useStyles = paletteStyles((c) => ({
  page: { flex: 1, justifyContent: 'center', gap: spacing.sm, padding: spacing.xxl },
  title: { ...typography.title, letterSpacing: -0.3, textAlign: 'center', color: c.text },
  text: { ...typography.text, lineHeight: 22, textAlign: 'center', color: c.text2 },
  rest: { gap: spacing.md, marginTop: spacing.lg },
  fact: { marginBottom: spacing.sm, ...typography.text, fontWeight: '600', textAlign: 'center', color: c.text },
}));
