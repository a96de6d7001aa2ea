import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { ofWish } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { DocComment, Document } from '@/shared/docs';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { PlainField } from '@/ui/forms/PlainField';
import { type TypedText, withoutSent } from '@/ui/forms/useTypedText';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Panel } from '@/ui/Panel';

import { relativeWhen } from '../docText';

const anchor = { type: 'document' };

type Props = { file: Document; typed: TypedText };

/** What people say about a document, and the place to say something. */
export function DocComments({ file: { id, myPermission }, typed: [text, setText, wish] }: Props) {
  const styles = useStyles();
  const mayComment = myPermission !== 'view';
  const comments = useLoaded(
    ['productivity', 'doc comments', id],
    () => apiClient.listDocComments(id),
    'Could not load comments.',
  );
  const post = useAction(
    async () => {
      const comment = await apiClient.addDocComment(id, ofWish(wish, { anchor, body: text.trim() }));
      setText(withoutSent(text));
      sayAloud('Posted');
      comments.show((known = []) => [...known.filter((one) => one.id !== comment.id), comment]);
    },
    undefined,
    { alert: 'Comment failed' },
  );
  return (
    <>
      <Panel>
        <PlainField
          multiline
          accessibilityLabel="Comment"
          placeholder="Add a comment for the team"
          autoCapitalize="sentences"
          maxLength={2000}
          editable={mayComment && !post.running}
          value={text}
          onChangeText={setText}
          style={styles.field}
        />
        <View style={styles.button}>
          <AccentButton
            compact
            title="Comment"
            loading={post.running}
            disabled={!mayComment || !text.trim()}
            onPress={post.run}
            testID="docs-comment"
          />
        </View>
      </Panel>
      <ErrorLine loadError={comments.error} />
      {comments.data?.length === 0 && <Text style={styles.none}>No comments yet on this document.</Text>}
      {!comments.error && comments.data?.map((comment) => <CommentCard key={comment.id} comment={comment} />)}
    </>
  );
}

function CommentCard({ comment: { authorName, body, createdAt, resolved, replies } }: { comment: DocComment }) {
  const styles = useStyles();
  return (
    <Panel>
      <View style={styles.texts}>
        <Text style={styles.author}>{authorName || 'Someone'}</Text>
        <Text style={styles.body}>{body}</Text>
        <Text style={styles.when}>{`${relativeWhen(createdAt)}${resolved ? ' · Resolved' : ''}`}</Text>
        {replies.map((reply) => (
          <Text key={reply.id} style={styles.reply}>{`${reply.authorName || 'Someone'}: ${reply.body}`}</Text>
        ))}
      </View>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  field: { minHeight: 72, fontSize: 15 },
  button: { alignSelf: 'flex-end', minWidth: 96 },
  none: { ...typography.text, padding: spacing.lg, textAlign: 'center', color: c.text2 },
  texts: { gap: spacing.xs },
  author: { ...typography.name, fontWeight: '700', color: c.text },
  body: { ...typography.text, lineHeight: 22, color: c.text },
  when: { ...typography.caption, color: c.muted },
  reply: { ...typography.detail, lineHeight: 20, paddingTop: spacing.xs, color: c.text2 },
}));
