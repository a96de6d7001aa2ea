import type { MailAddress } from '@/shared/mail';

/** Recipients are typed and shown as text: "Helen Marsh" <helen@lumen.test>, theo@wickford.test */
export function formatRecipient({ email, name = '' }: MailAddress) {
  // Senders choose their names. None may pass for a further address.
  const shown = name
    .replace(/"/g, '')
    .replace(/[,;<>]+/g, ' ')
    .trim();
  return shown ? `"${shown}" <${email}>` : email;
}

export const formatRecipientList = (list: MailAddress[]) => list.map(formatRecipient).join(', ');

const NAMED = /^(?:"?([^"<]+)"?\s*)?<([^>]+)>$/;

/** The addresses in a text. What holds none is left out. */
export function parseAddressList(text: string): MailAddress[] {
  return text.split(/[,;]+/).flatMap((part) => {
    const piece = part.trim();
    const [, name = '', address = piece.replace(/^<|>$/g, '')] = piece.match(NAMED) ?? [];
    const email = address.trim().toLowerCase();
    if (!email.includes('@')) return [];
    return name.trim() ? { name: name.trim(), email } : { email };
  });
}

export function uniqueAddrs(list: MailAddress[]): MailAddress[] {
  const seen = new Set(['']);
  return list.filter(({ email }) => {
    const key = email.toLowerCase();
    return !seen.has(key) && seen.add(key);
  });
}
