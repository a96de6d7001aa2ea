import { escapeAttribute, escapeHtml } from './basics/html';

/** What a signature is made of. */
export type SignatureProfile = Partial<
  Record<'fullName' | 'jobTitle' | 'company' | 'email' | 'phone' | 'website' | 'logoUrl', string | null>
>;

/** The class that marks the signature in a mail. */
const MARK = 'qv-mail-signature';
const EMPTY_LINE = '<div><br></div>';
const QUOTATION = /<div[^>]*class=["'][^"']*gmail_quote/i;

export const bodyHasSignature = (html: string) => html.includes(MARK);

export function wrapSignatureHtml(html = '') {
  if (!html.trim()) return '';
  const outer =
    'margin-top:16px;color:#202124;font-family:Arial,Helvetica,sans-serif;font-size:12.5px;line-height:1.45';
  const inner = 'border-top:1px solid #dadce0;padding-top:12px;margin-top:4px';
  return `<div class="${MARK}" style="${outer}"><div style="${inner}">${html.trim()}</div></div>`;
}

/** Signs a mail once, above the quoted message, which may carry a signature of its own. */
export function insertSignatureIntoBody(body = '', signatureHtml = '', enabled = true) {
  const signature = wrapSignatureHtml(signatureHtml);
  const quotation = body.match(QUOTATION)?.index ?? body.length;
  const letter = body.slice(0, quotation);
  if (!enabled || !signature || bodyHasSignature(letter)) return body;
  return (letter.trim() ? letter : EMPTY_LINE) + signature + body.slice(quotation);
}

/** The address of a website as people type it, with or without its scheme. */
export function normalizeWebsiteUrl(text: string) {
  const website = text.trim();
  return !website || /^https?:\/\//i.test(website) ? website : `https://${website}`;
}

const DETAILS_CELL = ' style="font-family:Arial,Helvetica,sans-serif;font-size:12.5px;color:#202124"';
const SEPARATOR = '<span style="color:#dadce0;padding:0 6px">|</span>';

const line = (style: string, content: string) => content && `<div style="${style}">${content}</div>`;

const link = (address: string, label: string, more = '') =>
  `<a href="${escapeAttribute(address)}" style="color:#1a73e8;text-decoration:none"${more}>${escapeHtml(label)}</a>`;

/** A website as people read it. */
export const websiteLabel = (website: string) =>
  website
    .trim()
    .replace(/^https?:\/\//i, '')
    .replace(/\/$/, '');

export const websiteLink = (website: string, more = '') =>
  link(normalizeWebsiteUrl(website), websiteLabel(website), more);

const logoCell = (logoUrl: string) =>
  `<td valign="top" style="padding-right:14px"><img src="${escapeAttribute(logoUrl)}" alt="" width="64" height="64" ` +
  'style="display:block;width:64px;height:64px;object-fit:contain;border:0;border-radius:8px" /></td>';

export const besideLogo = (logoUrl: string, details: string, cell = '') =>
  '<table role="presentation" cellpadding="0" cellspacing="0" border="0" style="border-collapse:collapse"><tr>' +
  `${logoCell(logoUrl)}<td valign="middle"${cell}>${details}</td></tr></table>`;

const LOGO = /<td valign="top" style="padding-right:14px"><img [^>]*><\/td>/;

/** A signature as it was saved, with another logo or without its own: a logo changes at once. */
export const withLogo = (html: string, logoUrl?: string | null) =>
  html.replace(LOGO, () => (logoUrl ? logoCell(logoUrl) : ''));

const trimmed = (profile: SignatureProfile): Partial<Record<keyof SignatureProfile, string>> =>
  Object.fromEntries(Object.entries(profile).map(([field, value]) => [field, value?.trim()]));

/** A signature for somebody who has not written one. Without a name, an address or a logo there is none. */
export function buildDefaultSignatureHtml(profile: SignatureProfile) {
  const { fullName = '', jobTitle, company, email, phone, website, logoUrl } = trimmed(profile);
  if (!fullName && !email && !logoUrl) return '';
  const role = [jobTitle, company].filter(Boolean).join(' · ');
  const contact = [
    email && link(`mailto:${email}`, email),
    phone && `<span style="color:#5f6368">${escapeHtml(phone)}</span>`,
    website && websiteLink(website, ' target="_blank"'),
  ];
  const details =
    line('font-size:14px;font-weight:600;color:#202124;line-height:1.3', escapeHtml(fullName)) +
    line('color:#5f6368;margin-top:2px;font-size:12.5px;line-height:1.35', escapeHtml(role)) +
    line('margin-top:8px;font-size:12px;line-height:1.5', contact.filter(Boolean).join(SEPARATOR));
  return logoUrl ? besideLogo(logoUrl, details, DETAILS_CELL) : details;
}
