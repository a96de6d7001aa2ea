import { createHash, randomBytes } from 'node:crypto';

/** A text that nobody guesses. The store keeps only its digest, so that whoever reads the store can use none. */
export const newToken = () => randomBytes(32).toString('base64url');

export const digest = (token: string) => createHash('sha256').update(token).digest('hex');
