/*
 * Shows the directory without the reader and passes the other list props straight through. While
 * the directory is empty, an error box with a retry or a spinner takes its place.
 */
import type { ComponentProps } from 'react';
import { ActivityIndicator } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import type { DirectoryMember } from '@/shared/directory';
import { GOLD } from '@/theme/palettes';
import { ErrorBox } from '@/ui/ErrorBox';
import { PeopleList } from '@/ui/lists/PeopleList';

import { useChatStore } from '../store/chat.store';
import { useDirectory } from '../useDirectory';

/** Everybody whom a person can write to. */
export function People(list: Omit<ComponentProps<typeof PeopleList<DirectoryMember>>, 'people'>) {
  useDirectory();
  const directory = useChatStore((s) => s.directory);
  const error = useChatStore((s) => s.directoryError);
  const loadDirectory = useChatStore((s) => s.loadDirectory);
  const myId = useAuthStore((s) => s.user?.id);
  // The reader is in the directory, too.
  if (directory.length > 0) return <PeopleList people={directory.filter(({ id }) => id !== myId)} {...list} />;
  // An error counts only while the directory is empty: people loaded before stay in view even when
  // a later load has failed.
  if (error) return <ErrorBox text={error} onRetry={loadDirectory} />;
  return <ActivityIndicator size="large" color={GOLD} style={{ flex: 1 }} />;
}
