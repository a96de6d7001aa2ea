import type { FastifyReply } from 'fastify';

import { escapeAttribute } from '@/shared/basics/html';

export class Markup {
  constructor(readonly text: string) {}
}

const asMarkup = (value: unknown): string => {
  if (value instanceof Markup) return value.text;
  if (Array.isArray(value)) return value.map(asMarkup).join('');
  return escapeAttribute(String(value ?? ''));
};

/** Markup in which every value is text, unless it is markup itself: html`<h1>${name}</h1>`. */
export const html = (parts: TemplateStringsArray, ...values: unknown[]) =>
  new Markup(String.raw({ raw: parts }, ...values.map(asMarkup)));

const STYLE = `
  :root { color-scheme: light dark; font: 16px/1.5 system-ui, sans-serif }
  body { max-width: 40rem; margin: 0 auto; padding: 2rem 1.25rem; overflow-wrap: break-word; color: light-dark(#141a33, #eef1f8); background: light-dark(#f3f5fa, #070d1f) }
  h1 { font-size: 1.5rem; line-height: 1.25 }
  a { color: light-dark(#9a5b00, #f5a623) }
  .card { margin: 1rem 0; padding: 1rem 1.25rem; border-radius: 1rem; background: light-dark(#fff, #111a38); overflow-wrap: anywhere }
  .typed { white-space: pre-line }
  .muted { color: light-dark(#5b6585, #8792b8) }
  .button { display: inline-block; padding: .75rem 1.25rem; border-radius: .75rem; font-weight: 600; text-decoration: none; color: #1a1200; background: #f5a623 }
  button { padding: .5rem .75rem; border: 0; border-radius: .5rem; font: inherit; cursor: pointer }
  [type=search] { box-sizing: border-box; max-width: 100%; padding: .7rem 1rem; border: 1px solid light-dark(#c3cce0, #2b3866); border-radius: .75rem; font: inherit; color: inherit; background: light-dark(#fff, #111a38) }
  pre, table { display: block; overflow-x: auto }
  pre { padding: 1rem; border-radius: .75rem; background: light-dark(#fff, #111a38) }
  th, td { padding: .25rem 1rem .25rem 0; text-align: left }
  img { max-width: 100% }`;

const headers = (pictures: string) => ({
  'content-security-policy': `default-src 'none'; style-src 'unsafe-inline'; img-src ${pictures} data:; frame-ancestors 'none'; form-action 'self'`,
  'referrer-policy': 'no-referrer',
});

/** A plain page for people who are not in the app. It runs no script. */
export class Page {
  readonly html: string;
  /** The origins of the page's pictures: this server, or with "*" wherever its writer has found them. */
  readonly pictures: "'self'" | '*';

  constructor(title: string, body: Markup, { pictures = "'self'" }: Partial<Pick<Page, 'pictures'>> = {}) {
    this.pictures = pictures;
    this.html = html`<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1"><title>${title}</title>
<style>${new Markup(STYLE)}</style><body><main>${body}</main></body></html>`.text;
  }
}

/** Leads on to another page, so that a form is not sent again when somebody reloads. */
export class Redirect {
  constructor(readonly address: string) {}
}

export const sendPage = (reply: FastifyReply, { html, pictures }: Page) =>
  reply.type('text/html').headers(headers(pictures)).send(html);
