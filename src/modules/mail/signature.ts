import { escapeHtml, plainText } from '@/shared/basics/html';
import { besideLogo, websiteLabel, websiteLink } from '@/shared/mailSignature';

export * from '@/shared/mailSignature';

/** A signature as the text of a new message shows it. Equal signatures give equal texts. */
export const htmlToPlainSignature = plainText;

/** Signs a text once. An empty one begins with two empty lines for what is still to be written. */
export function appendPlainSignature(text: string, plainSignature: string, enabled: boolean) {
  const signature = plainSignature.trim();
  if (!enabled || !signature || text.includes(signature)) return text;
  return `${text.trimEnd()}\n\n--\n${signature}`;
}

/** Takes the signature out of a text, where it stands as it was put there: mail carries the HTML one. */
export function stripTrailingPlainSignature(text: string, signatureHtml: string) {
  const signature = htmlToPlainSignature(signatureHtml);
  const block = `\n--\n${signature}`;
  const place = signature ? text.lastIndexOf(block) : -1;
  const after = text.slice(place + block.length);
  const isWhole = /^[^\S\n]*(\n|$)/.test(after);
  return place < 0 || !isWhole ? text : text.slice(0, place).replace(/\n$/, '') + after;
}

type WrittenSignature = { text: string; website: string; logoUrl?: string | null };

const line = (style: string, content: string) => `<div style="${style}">${content}</div>`;
const asTyped = (text: string) => escapeHtml(text).replaceAll('&quot;', '"');

/** A website without "https://" and the like, to compare two ways to write it. */
const bare = (website: string) =>
  websiteLabel(website.toLowerCase())
    .replace(/^www\./, '')
    .replace(/[.:!?]$/, '');

/**
 * The HTML of a signature that was written as text: its first line stands out, and the website gets a line where the
 * text does not name it. The line of the website that was saved before is not the person's own.
 */
export function signatureFromText({ text, website, logoUrl }: WrittenSignature, websiteBefore = '') {
  const lines = text.split(/\r?\n/).map((typed) => typed.trimEnd());
  if (websiteBefore && lines.at(-1) === websiteLabel(websiteBefore)) lines.pop();
  const first = lines.findIndex((typed) => typed);
  const words = lines.join(' ').split(/[\s|·,;()<>]+/);
  const isNamed = !website.trim() || words.some((word) => bare(word) === bare(website));
  const details = [
    ...lines.map((typed, index) => {
      if (!typed) return '<div><br></div>';
      return line(index === first ? 'font-weight:600;font-size:14px;color:#202124' : 'color:#5f6368', asTyped(typed));
    }),
    isNamed ? '' : line('margin-top:6px;font-size:12px', websiteLink(website)),
  ].join('');
  return logoUrl ? besideLogo(logoUrl, details) : details;
}
