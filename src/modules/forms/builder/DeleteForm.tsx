import { useState } from 'react';

import { QuietButton } from '@/ui/QuietButton';

/** Deletes a form. The first tap asks, and says what goes; the second one deletes. */
export function DeleteForm({ onDelete }: { onDelete: () => void }) {
  const [isArmed, setArmed] = useState(false);
  return isArmed ? (
    <QuietButton danger title="Delete form and responses" onPress={onDelete} />
  ) : (
    <QuietButton title="Delete…" onPress={() => setArmed(true)} />
  );
}
