/*
 * Checks the content and names of exported files, and what people are told when sharing does not
 * succeed. The second test compares the whole list of dialogues, so the first must leave none
 * open.
 */
import { expect, test, vi } from 'vitest';

import * as localFiles from '@/platform/files/localFiles';
import * as printing from '@/platform/files/printing';

import { useDialogs } from './dialogs/dialogs';
import { shareHtmlAsPdf, shareTextFile } from './exportFile';

/**
 * The head is needed even when empty, since the print style goes in before its closing tag.
 */
const PAGE = '<html><head></head><body></body></html>';

test.each([
  ['text/csv', 'Lamps', 'Lamps'],
  ['text/csv', 'Öst', '\ufeffÖst'],
  ['text/plain', 'Öst', 'Öst'],
])('a file of type %s with “%s” says where needed that it is UTF-8', async (type, text, content) => {
  vi.spyOn(localFiles, 'shareFile').mockResolvedValue(true);
  // This spy only watches: the real `keepFile` still runs.
  const keep = vi.spyOn(localFiles, 'keepFile');
  await shareTextFile('plan', text, type);
  expect(keep).toHaveBeenLastCalledWith('plan', type, content);
});

test('where nothing can take an exported file, people learn where it is', async () => {
  vi.spyOn(localFiles, 'shareFile').mockResolvedValue(false);
  const print = vi.spyOn(printing, 'printPage').mockResolvedValue({ uri: 'cache/plan.pdf', name: '', type: '' });
  await shareTextFile('plan.txt', 'Lamps');
  await shareHtmlAsPdf('Plan: 1.PDF', PAGE, { landscape: true });
  expect(useDialogs.getState().dialogs).toMatchObject([
    { title: 'Exported', message: expect.stringMatching(/^blob:/) },
    { title: 'PDF ready', message: 'cache/plan.pdf' },
  ]);
  // The ending goes whatever its case and comes back as ".pdf", and the colon becomes an
  // underscore.
  expect(print).toHaveBeenCalledWith('Plan_ 1.pdf', expect.stringContaining('A4 landscape'), true);
});
