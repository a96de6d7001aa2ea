/*
 * Checks how a flow gets from stored JSON to its editor and back. Reading never throws: it falls
 * back to an empty flow, or mends and drops single steps. Writing leaves out what the trigger has
 * no use for.
 */
import { expect, test } from 'vitest';

import { parseFlow, writeFlow } from './flows';

const NONE = { type: 'joined', audienceId: '', dateField: '', steps: [] };

// The empty text fails to parse, "null" cannot be taken apart, and steps that are no list void the
// whole definition.
test.each([undefined, '', 'null', '7', '{"trigger":{"type":"date"},"steps":{}}', '{"trigger":null}'])(
  '%s is an empty flow',
  (text) => expect(parseFlow(text)).toEqual(NONE),
);

test('of a stored flow, what is known is kept in order', () => {
  // "soon" is no number and becomes 16 hours, while -1.5 is one and stays. "toString" is a name
  // that every object inherits, so only a check for own keys keeps it from passing as a kind of
  // step.
  const steps = [
    { type: 'wait', hours: 'soon' },
    { type: 'wait', hours: -1.5 },
    'send',
    { type: 'toString' },
    { type: 'send', subject: 7, more: 1 },
    { type: 'branch', tag: null },
    { type: 'webhook', url: 'https://wickford.test' },
  ];
  expect(parseFlow(JSON.stringify({ trigger: { type: 'birthday', audienceId: 'a' }, steps }))).toEqual({
    ...NONE,
    audienceId: 'a',
    steps: [
      { type: 'wait', hours: 16 },
      { type: 'wait', hours: -1.5 },
      { type: 'send', subject: '7', html: '' },
      { type: 'branch', tag: '' },
      { type: 'webhook', url: 'https://wickford.test' },
    ],
  });
});

test('a definition names only what its trigger needs', () => {
  const flow = { type: 'date', audienceId: '', dateField: ' birthday', steps: [{ type: 'wait', hours: 2 }] } as const;
  expect(writeFlow({ ...flow, steps: [...flow.steps] })).toBe(
    '{"trigger":{"type":"date","dateField":" birthday"},"steps":[{"type":"wait","hours":2}]}',
  );
  expect(writeFlow({ ...flow, type: 'opened', audienceId: 'a', steps: [] })).toBe(
    '{"trigger":{"type":"opened","audienceId":"a"},"steps":[]}',
  );
});
