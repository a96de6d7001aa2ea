import { useState } from 'react';

import { FormsButton } from '../kit';

/** Deletes a form. The first tap asks, and says what goes; the second one deletes. */
export function DeleteForm({ onDelete }: { onDelete: () => void }) {
  const [isArmed, setArmed] = useState(false);
  return isArmed ? (
    <FormsButton ghost danger title="Delete form and responses" onPress={onDelete} />
  ) : (
    <FormsButton ghost title="Delete…" onPress={() => setArmed(true)} />
  );
}
