import { useEffect, useState } from 'react';
import { ScrollView, Text } from 'react-native';

import { ofWish } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useTypedText } from '@/ui/forms/useTypedText';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { EmptyState } from '@/ui/lists/EmptyState';

import type { WorkScreenProps } from '../routes';
import { WorkPage } from '../WorkPage';
import { BoardColumn } from './BoardColumn';
import { boardColumns } from './columns';
import { useBoard } from './useBoard';

/** The items of a project, in a column for each of its statuses. */
export function ProjectBoardScreen({ navigation, route }: WorkScreenProps<'ProjectBoard'>) {
  const styles = useStyles();
  const { projectId = '', title } = route.params ?? {};
  const { loaded, project, items, error, move, add } = useBoard(projectId);
  const name = title || project?.name || 'Board';
  useEffect(() => navigation.setOptions({ title: name }), [navigation, name]);
  const columns = boardColumns(project);
  const [isAdding, setAdding] = useState(false);
  /** The column in which somebody is writing a new item, or was last. The text stays when they go on in another one. */
  const [place, setPlace] = useState('');
  const [text, setText, wish] = useTypedText(`new item of ${projectId}`);
  useUnsaved({ isChanged: isAdding && text.trim() !== '' });

  const onAdd = async (status: string) => {
    await add(ofWish(wish, { title: text.trim(), status }));
    sayAloud('Added');
    setText('');
    setAdding(false);
  };
  return (
    <WorkPage title={name} lead="both" loaded={loaded} error={error}>
      {!projectId && <EmptyState title="No project selected" body="Use Work Management → Board and pick a project." />}
      {projectId !== '' && columns.length === 0 && (
        <EmptyState title="No board columns" body="This project has no statuses configured." />
      )}
      {projectId !== '' && columns.length > 0 && items && (
        <>
          <ScrollView
            horizontal
            keyboardShouldPersistTaps="handled"
            style={styles.board}
            contentContainerStyle={styles.columns}
          >
            {columns.map((column, index) => (
              <BoardColumn
                key={column.key}
                column={column}
                next={columns[index + 1]}
                items={items.filter(({ status }) => status === column.key)}
                onOpen={({ id, key }) => navigation.navigate('WorkItem', { itemId: id, title: key })}
                onMove={move}
                draft={isAdding && place === column.key ? text : null}
                wasWriting={place === column.key}
                onDraft={setText}
                onStartAdding={() => {
                  setPlace(column.key);
                  setAdding(true);
                }}
                onStopAdding={() => setAdding(false)}
                onAdd={() => onAdd(column.key)}
              />
            ))}
          </ScrollView>
          <Text style={styles.hint}>Long-press a card or tap Move to advance columns · WIP limits enforced</Text>
        </>
      )}
    </WorkPage>
  );
}

const useStyles = paletteStyles((c) => ({
  // The columns reach the edges of the screen.
  board: { flexGrow: 0, marginHorizontal: -spacing.lg },
  columns: { alignItems: 'flex-start', gap: spacing.md, paddingHorizontal: spacing.lg },
  hint: { ...typography.note, textAlign: 'center', color: c.muted },
}));
