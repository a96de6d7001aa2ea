/*
 * Draws a ticket's conversation as cards, with the opening description first and the comments
 * after it from oldest to newest. The newest comment is split off and wrapped in `InView`, which
 * is given `news`, so that a new count concerns that card alone. Public comments and internal
 * notes get different frames, but both draw their avatar, caption and text through `Said`. Nothing
 * is stored here: the order is worked out anew on each render.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import type { TicketComment, TicketWithComments } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Panel } from '@/ui/Panel';
import { Pill } from '@/ui/Pill';
import { InView } from '@/ui/page/InView';

import { formatWhen } from '../format';
import { Avatar } from '../kit';
import { noteColors } from '../tones';

type Props = {
  ticket: TicketWithComments;
  /** How often something new was said while the ticket was open. Each time the last comment comes into view. */
  news: number;
};

/** What was said, from the first question on. */
export function Conversation({ ticket, news }: Props) {
  const { requester, description, createdAt, comments } = ticket;
  // `sort` works in place, so it is given a copy; otherwise rendering would reorder the ticket's
  // own array. Comments with equal times keep the order they came in.
  const inOrder = [...comments].sort((one, other) => Date.parse(one.createdAt) - Date.parse(other.createdAt));
  // Takes the newest off the copy, so it is not drawn twice. Comments from 9:00, 11:00 and 10:00
  // leave 9:00 and 10:00 in `inOrder` and 11:00 in `last`; without comments `last` is undefined
  // and no card follows.
  const last = inOrder.pop();
  return (
    <>
      {description !== '' && (
        <Panel>
          <Said name={requester.name || requester.email} email={requester.email} at={createdAt} text={description} />
        </Panel>
      )}
      {inOrder.map((comment) => (
        <CommentCard key={comment.id} comment={comment} />
      ))}
      {last && (
        <InView of={news}>
          <CommentCard comment={last} />
        </InView>
      )}
    </>
  );
}

/**
 * `isInternal` alone decides which frame a comment gets.
 */
function CommentCard({ comment }: { comment: TicketComment }) {
  const { authorName, authorEmail, createdAt, body, isInternal } = comment;
  const styles = useStyles();
  // Needed for notes only, but read before the early return, because `useCalPalette` is a hook and
  // has to run on each render.
  const { bg, line, fg, tag } = noteColors(useCalPalette().dark);
  const said = { email: authorEmail, at: createdAt, text: body };
  if (!isInternal)
    return (
      <Panel>
        <Said name={authorName} {...said} />
      </Panel>
    );
  // A note is marked in three ways, by its colours, its caption and its pill, so it can be told
  // from a reply even without the colours.
  return (
    <View style={[styles.note, { backgroundColor: bg, borderColor: line }]}>
      <Said name={authorName} about=" · internal note" color={fg} {...said}>
        <Pill text="Team only" background={tag} color={fg} />
      </Said>
    </View>
  );
}

type SaidProps = {
  name: string;
  email: string;
  at: string;
  text: string;
  about?: string;
  color?: string;
  children?: ReactNode;
};

/**
 * `about` follows the name directly and so brings its own separator: 'Ann' with ' · internal note'
 * gives 'Ann · internal note · ' and then the time. Without a `color` the caption keeps the one
 * from its style.
 */
function Said({ name, email, at, text, about = '', color, children }: SaidProps) {
  const styles = useStyles();
  return (
    <>
      <View style={styles.head}>
        <Avatar name={name} email={email} />
        <Text style={[styles.caption, color && { color }]}>
          {name}
          {about} · {formatWhen(at)}
        </Text>
        {children}
      </View>
      <Text selectable style={styles.text}>
        {text}
      </Text>
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  note: { gap: spacing.md, padding: spacing.lg, borderRadius: 16, borderWidth: 1 },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  caption: { ...typography.caption, flex: 1, color: c.text2 },
  text: { ...typography.subtitle, color: c.text },
}));
