import { expect, test } from 'vitest';

import type { Campaign } from '@/shared/marketing';

import { draftOf, requestOf } from './draft';

const unseen = { subjectB: 'B', samplePct: 10, holdoutPct: 5, rssUrl: 'https://wickford.test/rss', blocksJson: '[1]' };
const shown = { name: 'Spring sale', subject: 'Hi', audienceId: 'friends', html: '', fromLocal: '' };
const campaign: Campaign = { ...shown, ...unseen, id: 'spring', status: 'sent', sendTimeTest: true };

test('an edit sends back what the editor does not show, and a copy is a new campaign', () => {
  const request = requestOf(draftOf(campaign, false), 'spring');
  const saved = { ...shown, ...unseen, html: '<p></p>', fromLocal: 'news' };
  expect(request).toEqual({ ...saved, id: 'spring', sendTimeTest: true });
  expect(requestOf(draftOf(campaign, true))).toEqual({ ...saved, name: 'Spring sale copy', sendTimeTest: false });
});

test('a sender is told as it is kept, and the address of receipts belongs to Relay', () => {
  const draft = draftOf(undefined, false);
  expect(requestOf({ ...draft, fromLocal: ' ' }).fromLocal).toBe('news');
  expect(requestOf({ ...draft, fromLocal: 'Sales ' }).fromLocal).toBe('sales');
  expect(() => requestOf({ ...draft, fromLocal: 'Receipts ' })).toThrow('reserved for Relay');
});
