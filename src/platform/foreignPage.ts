const POLICY = [
  "default-src 'none'",
  "base-uri 'none'",
  "form-action 'none'",
  'img-src * data:',
  'media-src * data:',
  'font-src * data:',
  "style-src * 'unsafe-inline'",
].join('; ');

/** An empty page that shows no other page, whatever is put into it or written after it. Pictures come from anywhere. */
export const CLOSED_PAGE = `<!DOCTYPE html><meta http-equiv="content-security-policy" content="${POLICY}">`;

/** Elements that show another page, or lead to one without a tap. */
const WAYS_OUT = /<(\/?)(?=(base|meta|i?frame|frameset|object|embed|animate|set)\b)/gi;

/**
 * A page that somebody else wrote, with unknown elements in the place of those. It looks at nothing but names:
 * where a tag begins can be hidden from everybody but the browser.
 */
export const withoutWaysOut = (html: string): string => html.replace(WAYS_OUT, '<$1no-');
