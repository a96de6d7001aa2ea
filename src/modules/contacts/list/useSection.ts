import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';

import { keepFresh } from '@/ui/loading/keepFresh';

import { useContactsStore } from '../contacts.store';
import type { BookSection } from '../sections';

/** Loads a section into the store, quietly when it is there already. A failure on another screen was reported there. */
function openSection(section: BookSection) {
  const { section: last, contacts, setSection, load } = useContactsStore.getState();
  useContactsStore.setState({ error: null });
  setSection(section);
  return load({ silent: last === section && contacts.length > 0 });
}

/** The contacts of a section, asked for whenever its screen comes to the front. */
export function useSection(section: BookSection) {
  const [hasLoaded, setHasLoaded] = useState(false);
  const isOpen = useContactsStore((s) => s.section === section);
  const contacts = useContactsStore((s) => s.contacts);
  const total = useContactsStore((s) => s.total);
  const loading = useContactsStore((s) => s.loading);

  useFocusEffect(() => {
    let isHere = true;
    const stop = keepFresh(() => openSection(section).then(() => isHere && setHasLoaded(true)));
    return () => {
      stop();
      isHere = false;
    };
  });
  return isOpen
    ? { contacts, total, loading: contacts.length === 0 && (loading || !hasLoaded) }
    : { contacts: [], total: 0, loading: true };
}
