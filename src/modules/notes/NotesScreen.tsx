import { type ComponentType, useEffect, useEffectEvent, useRef, useState } from 'react';

import { useAskFirst } from '@/ui/dialogs/useAskFirst';
import type { ListPlace } from '@/ui/lists/LongList';

import { AllNotes } from './AllNotes';
import { type Asked, AskNotes } from './AskNotes';
import { Clip } from './Clip';
import { Notebooks } from './Notebooks';
import { NotePage } from './NotePage';
import type { NotesScreenProps } from './routes';
import { Sharing } from './Sharing';
import { type NotesSection, sectionOf } from './sections';
import { Tags } from './Tags';
import { Today } from './Today';
import { Trash } from './Trash';

type BodyProps = {
  onOpen: (id: string) => void;
  onUnsaved: (isUnsaved: boolean) => void;
  /** The scroll position of a long list, for the way back from one of its notes. */
  startAt?: ListPlace;
  onLeave: (place: ListPlace) => void;
  /** A question with its answer. It stays while somebody reads the notes that the answer names, and goes with its section. */
  asked: Asked;
  onAsked: (change: Partial<Asked>) => void;
};

const BODIES: Record<NotesSection, ComponentType<BodyProps>> = {
  '': AllNotes,
  today: Today,
  notebooks: Notebooks,
  ask: AskNotes,
  tags: Tags,
  trash: Trash,
  clip: Clip,
  share: Sharing,
};

const NOTHING_ASKED: Asked = { words: '' };

/** One section of the notes, or one note in its place. Unsaved text gives way only after a question. */
export function NotesScreen({ navigation, route: { params } }: NotesScreenProps) {
  const [path, setPath] = useState(params?.path);
  const [noteId, setNoteId] = useState(params?.noteId);
  const [isUnsaved, setUnsaved] = useState(false);
  const [place, setPlace] = useState<ListPlace>();
  const [asked, setAsked] = useState(NOTHING_ASKED);
  const askFirst = useAskFirst(isUnsaved);
  const section = sectionOf(path);
  const show = (next?: string, id?: string) => {
    setPath(next);
    setNoteId(id);
    setUnsaved(false);
    navigation.setParams({ path: next, noteId: id });
  };

  // Each choice in the drawer brings new params, also when it is the same entry again.
  const follow = useEffectEvent((wanted?: string) => {
    if (sectionOf(wanted) === section) return;
    navigation.setParams({ path }); // The person would rather stay here, so the drawer marks this section again.
    askFirst(() => {
      show(wanted);
      setAsked(NOTHING_ASKED);
    });
  });
  useEffect(() => follow(params?.path), [params]);

  // An answer that comes late, such as a new note, takes nobody away from what they have opened meanwhile.
  const shown = noteId ?? section;
  const front = useRef(shown);
  useEffect(() => {
    front.current = shown;
  });
  const showInTime = (id?: string) => front.current === shown && show(path, id);

  const Body = BODIES[section];
  const close = () => show(path);
  const leaveTrashed = () => {
    setAsked(({ words }) => ({ words })); // The answer may name the note.
    showInTime();
  };
  return noteId ? (
    <NotePage key={noteId} id={noteId} onBack={() => askFirst(close)} onTrashed={leaveTrashed} onUnsaved={setUnsaved} />
  ) : (
    <Body
      key={section}
      onOpen={showInTime}
      onUnsaved={setUnsaved}
      startAt={place}
      onLeave={setPlace}
      asked={asked}
      onAsked={(change) => setAsked((now) => ({ ...now, ...change }))}
    />
  );
}
