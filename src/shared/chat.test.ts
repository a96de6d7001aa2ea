import { expect, test } from 'vitest';

import { sendMessageSchema } from './chat.rules';

const file = { id: '1', key: 'chat/1', filename: 'lamp.png', size: 2048, contentType: 'image/png' };

test.each([
  ['a text', { body: 'Hello' }, true],
  ['a file', { attachments: [file] }, true],
  ['blanks', { body: ' \n' }, false],
  ['no files', { attachments: [] }, false],
])('a message of %s alone', (_, message, passes) => {
  expect(sendMessageSchema.safeParse(message).success).toBe(passes);
});
