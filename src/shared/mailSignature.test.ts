import { expect, test } from 'vitest';

import { buildDefaultSignatureHtml, insertSignatureIntoBody, wrapSignatureHtml } from './mailSignature';

const signature = wrapSignatureHtml('Nora');
const quotation = `<DIV dir="ltr" class='old gmail_quote'>Hello ${wrapSignatureHtml('Theo')}</DIV>`;
const blank = '<div><br></div>';

test.each([
  ['at the end', '<p>Hi</p>', `<p>Hi</p>${signature}`],
  ['under an empty line', ' ', blank + signature],
  [
    'above a quoted message, which has a signature of its own',
    `<p>Hi</p>${quotation}`,
    `<p>Hi</p>${signature}${quotation}`,
  ],
  ['between an empty line and a quoted message', quotation, blank + signature + quotation],
  ['only once', `<p>Hi</p>${signature}${quotation}`, `<p>Hi</p>${signature}${quotation}`],
])('a mail is signed %s', (_, body, signed) => expect(insertSignatureIntoBody(body, ' Nora ')).toBe(signed));

test('a mail stays as it is without a signature, or with signing switched off', () => {
  expect(insertSignatureIntoBody('Hi', '  ')).toBe('Hi');
  expect(insertSignatureIntoBody('Hi', 'Nora', false)).toBe('Hi');
});

test('a default signature shows what is known, as it was typed', () => {
  const html = buildDefaultSignatureHtml({
    fullName: ' Nora <W> ',
    company: 'Lamps & Co',
    email: "o'neil@wickford.test",
    website: 'HTTPS://wickford.test/',
  });
  expect(html).toContain('>Nora &lt;W&gt;</div>');
  expect(html).toContain('>Lamps &amp; Co</div>');
  expect(html).toContain('href="mailto:o&#39;neil@wickford.test"');
  expect(html).toContain(">o'neil@wickford.test</a><span");
  expect(html).toMatch(/href="HTTPS:\/\/wickford.test\/"[^>]*>wickford.test<\/a><\/div>$/);
});

test('a default signature needs a name, an address or a logo', () => {
  expect(buildDefaultSignatureHtml({ website: 'wickford.test', logoUrl: null })).toBe('');
  expect(buildDefaultSignatureHtml({ logoUrl: 'https://wickford.test/logo.png' })).toMatch(
    /^<table .*<td [^>]*><\/td><\/tr>/,
  );
});
