import { keepFile } from '@/platform/files/localFiles';
import { printPage } from '@/platform/files/printing';
import { safeFilename } from '@/shared/basics/exports';

import { handOver } from './saveFile';

/**
 * The byte order mark, which says that a text is UTF-8. Without it, spreadsheet programs turn "Öst" in a CSV file into
 * "Ã–st".
 */
const UTF8 = '\ufeff';

/** Gives a text to the person as a file. */
export async function shareTextFile(name: string, text: string, type = 'text/plain') {
  const mark = type === 'text/csv' && /[\u0080-\uffff]/.test(text) ? UTF8 : '';
  await handOver(await keepFile(name, type, mark + text), 'Exported');
}

const onPaper = (isWide: boolean) => `<style>
  @page { size: ${isWide ? 'A4 landscape' : 'portrait'}; margin: 12mm }
  body { max-width: none; margin: 0; padding: 0; -webkit-print-color-adjust: exact; print-color-adjust: exact }
  tr, img { break-inside: avoid }
</style>`;

/** Gives a page of HTML to the person as a PDF. A browser opens its print dialog, which can save one. */
export async function shareHtmlAsPdf(name: string, html: string, { landscape = false } = {}) {
  const page = html.replace('</head>', () => `${onPaper(landscape)}</head>`);
  const file = await printPage(safeFilename(name.replace(/\.pdf$/i, ''), '.pdf'), page, landscape);
  if (file) await handOver(file, 'PDF ready');
}
