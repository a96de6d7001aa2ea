import { useState } from 'react';

import { FormsButton } from '../kit';

/** The second tap deletes, and says what goes. */
export function DeleteForm({ onDelete }: { onDelete: () => void }) {
  const [isArmed, setArmed] = useState(false);
  return isArmed ? (
    <FormsButton ghost danger title="Delete form and responses" onPress={onDelete} />
  ) : (
    <FormsButton ghost title="Delete…" onPress={() => setArmed(true)} />
  );
}
