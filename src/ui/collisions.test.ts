import { afterEach, expect, test, vi } from 'vitest';

import { settle } from './collisions';
import { choose } from './dialogs';

vi.mock('./dialogs', () => ({ choose: vi.fn() }));
const asked = vi.mocked(choose);
afterEach(() => void asked.mockReset());

const page = (title: string, ...labels: string[]) => ({
  id: 'p',
  title,
  fields: labels.map((label) => ({ id: label.charAt(0), label })),
});

test.each([
  ['lists', { tags: ['a', 'b'] }, { tags: ['b', 'x'] }, { tags: ['a', 'b', 'c'] }, { tags: ['b', 'x', 'c'] }],
  [
    'paragraphs',
    { text: 'One\n\nTwo\n\nThree' },
    { text: 'One\n\nTwo\n\nThree by them' },
    { text: 'One by me\n\nTwo\n\nThree' },
    { text: 'One by me\n\nTwo\n\nThree by them' },
  ],
  [
    'questions of a form',
    { pages: [page('Lamp', 'a', 'b', 'c', 'd')] },
    { pages: [page('Lamps', 'a', 'b by them', 'd', 'f by them')] },
    { pages: [page('Lamp', 'a by me', 'b', 'c', 'e by me'), { id: 'mine' }] },
    { pages: [page('Lamps', 'a by me', 'b by them', 'f by them', 'e by me'), { id: 'mine' }] },
  ],
])('%s that two people have changed hold the changes of both', async (_, before, theirs, own, both) => {
  expect(await settle({ before, theirs, own })).toEqual(both);
  expect(asked).not.toHaveBeenCalled();
});

test('at the same place the person reads both versions and chooses, or goes on writing', async () => {
  const collision = {
    before: { supportEmail: 'a@b.test', body: 'One\nTwo' },
    theirs: { supportEmail: 'b@b.test', body: 'One\n2' },
    own: { supportEmail: 'c@b.test', body: 'One\nII', name: 'Fern' },
  };
  asked.mockResolvedValueOnce('Take theirs').mockResolvedValueOnce('Keep mine');
  expect(await settle(collision)).toEqual({ supportEmail: 'b@b.test', body: 'One\nII' });
  expect(asked).toHaveBeenCalledWith(
    'A colleague has changed “Support email”, too',
    'Theirs:\nb@b.test\n\nYours:\nc@b.test',
    ['Keep mine', 'Take theirs'],
  );
  asked.mockResolvedValueOnce(null);
  expect(await settle(collision)).toBeNull();
});
