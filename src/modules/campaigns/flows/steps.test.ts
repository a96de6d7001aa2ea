import { expect, test } from 'vitest';

import type { FlowStep } from '@/shared/marketing';

import { asStored, stepTexts } from './steps';

test.each([
  ['36,5', 36.5],
  [' 24 ', 24],
  ['', 1],
  ['0', 1],
])('a wait of “%s” hours is one of %d', (typed, hours) =>
  expect(asStored({ type: 'wait', hours: typed })).toEqual({ type: 'wait', hours }),
);

test('a wait that is no number is refused', () =>
  expect(() => asStored({ type: 'wait', hours: 'a day' })).toThrow('“a day” is no number of hours.'));

test('a flow shows its steps in order, and numbers its mails', () => {
  const steps: FlowStep[] = [
    { type: 'send', subject: 'Welcome', html: '' },
    { type: 'wait', hours: 16 },
    { type: 'branch', tag: '' },
    { type: 'webhook', url: '' },
    { type: 'send', subject: '', html: '' },
  ];
  expect(stepTexts(steps).map(({ title, sub }) => `${title}: ${sub}`)).toEqual([
    'Email 1: Welcome',
    'Wait: 16h',
    'Branch: Tag',
    'Webhook: Call',
    'Email 2: Send',
  ]);
});
