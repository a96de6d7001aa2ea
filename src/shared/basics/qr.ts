import { encode } from 'uqr';

/** The QR code of a text, row by row; true is dark. Whoever draws it leaves a margin around it. */
export const qrMatrix = (text: string): boolean[][] => encode(text, { border: 0 }).data;
