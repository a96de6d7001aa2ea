import { expect, test, vi } from 'vitest';

import { sendTo } from './subscribing';

test('whom sound and pictures no longer reach has their line ended, so that their client calls again', async () => {
  const onFailure = vi.fn();
  const { connection, close } = sendTo(vi.fn(), onFailure);
  connection.connectionStateChange.execute('failed');
  expect(onFailure).toHaveBeenCalledOnce();
  await close();
  expect(onFailure).toHaveBeenCalledOnce();
});
