import { expect, test, vi } from 'vitest';

import * as localFiles from '@/platform/localFiles';
import * as printing from '@/platform/printing';

import { useDialogs } from './dialogs';
import { shareHtmlAsPdf, shareTextFile } from './exportFile';

const PAGE = '<html><head></head><body></body></html>';

test('where nothing can take an exported file, people learn where it is', async () => {
  vi.spyOn(localFiles, 'shareFile').mockResolvedValue(false);
  const print = vi.spyOn(printing, 'printPage').mockResolvedValue({ uri: 'cache/plan.pdf', name: '', type: '' });
  await shareTextFile('plan.txt', 'Lamps');
  await shareHtmlAsPdf('Plan: 1.PDF', PAGE, { landscape: true });
  expect(useDialogs.getState().dialogs).toMatchObject([
    { title: 'Exported', message: expect.stringMatching(/^blob:/) },
    { title: 'PDF ready', message: 'cache/plan.pdf' },
  ]);
  expect(print).toHaveBeenCalledWith('Plan_ 1.pdf', expect.stringContaining('A4 landscape'), true);
});
