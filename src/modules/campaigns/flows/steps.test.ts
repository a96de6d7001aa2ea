import { expect, test } from 'vitest';

import type { FlowStep } from '@/shared/marketing';

import { stepTexts } from './steps';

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
