import { expect, test } from 'vitest';

import type { MailItem } from '@/shared/mail';

import { formatRecipient, parseAddressList } from '../recipients';
import { bodyToHtmlDocument } from './mailPage';
import { buildReplyBody, buildReplyDraft, replySubject } from './reply';

test.each([
  [
    'Helen <HELEN@lumen.test>; , theo@wickford.test',
    [{ name: 'Helen', email: 'helen@lumen.test' }, 'theo@wickford.test'],
  ],
  ['"Marsh Helen" <helen@lumen.test>, just a name', [{ name: 'Marsh Helen', email: 'helen@lumen.test' }]],
  ['<Theo@wickford.test>', ['theo@wickford.test']],
  [' ', []],
])('the recipients of "%s" are known', (text, expected) =>
  expect(parseAddressList(text)).toEqual(expected.map((one) => (typeof one === 'string' ? { email: one } : one))),
);

test('a sender cannot slip an address into the answer by their name', () => {
  const name = 'Bank "x", thief@evil.test; <y>';
  const email = 'info@bank.test';
  expect(parseAddressList(formatRecipient({ name, email }))).toEqual([{ name: 'Bank x  thief@evil.test   y', email }]);
});

test.each([
  [undefined, 'Re:'],
  [' RE: Lamps ', 'RE: Lamps'],
  ['Re:Lamps', 'Re: Re:Lamps'],
])('the answer to "%s" has the subject "%s"', (subject, expected) => expect(replySubject(subject)).toBe(expected));

const [nora, helen, theo, jun] = ['nora', 'helen', 'theo', 'jun'].map((name) => ({ email: `${name}@wickford.test` }));
const mail = (fields: object) =>
  ({ id: 'x', sentAt: '2026-03-18T09:05:00Z', body: '', to: [], ...fields }) as unknown as MailItem;

test.each([
  ['the sender', { from: helen, to: [nora, theo], cc: [jun] }, false, [helen], []],
  [
    'everybody once',
    { from: helen, to: [nora, theo, { email: 'HELEN@wickford.test' }], cc: [jun, theo, nora] },
    true,
    [helen, theo],
    [jun],
  ],
  ['those whom one has written to', { from: nora, to: [helen, theo, nora], cc: [jun] }, false, [helen, theo], []],
  ['nobody, when one has written to oneself', { from: nora, to: [nora] }, true, [], []],
])('an answer goes to %s', (_, fields, toAll, to, cc) => {
  const draft = buildReplyDraft(mail(fields), 'Nora@wickford.test', toAll);
  const list = (people: unknown[]) => people.map((person) => (person as { email: string }).email).join(', ');
  expect(draft).toMatchObject({ mode: toAll ? 'replyAll' : 'reply', to: list(to), cc: list(cc), inReplyTo: 'x' });
});

test('an answer quotes what the message shows, under the name of its sender', () => {
  const from = { name: 'Helen <M>', email: 'helen@lumen.test' };
  expect(buildReplyBody(mail({ from, body: 'a < b\nc' }))).toBe(
    '<div><br></div><div><br></div><div class="gmail_quote"><div dir="ltr" class="gmail_attr">' +
      'On Wed, Mar 18, 2026, 9:05 AM, Helen &lt;M&gt; &lt;helen@lumen.test&gt; wrote:</div>' +
      '<blockquote style="margin:0 0 0 0.8ex;border-left:1px solid #ccc;padding-left:1ex">' +
      '<div style="white-space:pre-wrap">a &lt; b\nc</div></blockquote></div>',
  );
  const page = '<html><head><style>p{}</style></head><BODY class="x"> <p>Hi</p></body></html>';
  expect(buildReplyBody(mail({ from, body: page }))).toContain('padding-left:1ex"><p>Hi</p></blockquote>');
});

test.each(['<body ', '<body>', '<'])('a message of nothing but "%s" is answered at once', (part) => {
  const body = `<p>${part.repeat(250_000)}`;
  expect(buildReplyBody(mail({ from: helen, body })).length).toBeGreaterThan(body.length);
});

test.each([
  ['1 < 2 & <b>bold</b>', '">1 &lt; 2 &amp; &lt;b&gt;bold&lt;/b&gt;</pre></body>'],
  ['<P>1 &lt; 2', '<body><P>1 &lt; 2</body>'],
])('the body %s shows as it was meant', (body, shown) => expect(bodyToHtmlDocument(body)).toContain(shown));
