/*
 * Checks that an alert still in the open list is not added twice, and that it can come again once
 * gone.
 */
import { expect, test } from 'vitest';

import { alert, useDialogs } from './dialogs';

test('a double tap is told once what is wrong, and the next tap again', () => {
  const { getState, setState } = useDialogs;
  alert('Invalid mailbox');
  alert('Invalid mailbox');
  expect(getState().dialogs).toHaveLength(1);
  setState({ dialogs: [] });
  alert('Invalid mailbox');
  expect(getState().dialogs).toHaveLength(1);
});
