import { useState } from 'react';

import { useJustChanged } from '@/ui/useJustChanged';

import { FormsButton } from '../kit';

/** The second tap deletes, and says what goes. */
export function DeleteForm({ onDelete }: { onDelete: () => void }) {
  const [isArmed, setArmed] = useState(false);
  const isFresh = useJustChanged(isArmed);
  return isArmed ? (
    <FormsButton ghost danger title="Delete form and responses" disabled={isFresh} onPress={onDelete} />
  ) : (
    <FormsButton ghost title="Delete…" onPress={() => setArmed(true)} />
  );
}
