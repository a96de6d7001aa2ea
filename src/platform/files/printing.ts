import { printToFileAsync } from 'expo-print';

import { adoptFile, type LocalFile } from './localFiles';

/** An A4 page on its side, in points. */
const WIDE = { width: 842, height: 595 };

/** The margins of the paper. The iPhone's printer takes them from here, Android's from the page. */
const MARGINS = { top: 34, right: 34, bottom: 34, left: 34 };

/** Makes a PDF of a page. Null where the system's print dialog does so, at the person's wish. */
export async function printPage(name: string, html: string, isWide: boolean): Promise<LocalFile | null> {
  const { uri } = await printToFileAsync({ html, margins: MARGINS, ...(isWide && WIDE) });
  return adoptFile(uri, name, 'application/pdf');
}
