import { expect, test } from 'vitest';

import { findByName, newPlan, readPlan } from './plan';

const plan = { title: ' Prices ', date: '2040-03-04', start: '10:00', invitees: '' };

test.each([
  ['2024-03-05T14:05:00', { date: '2024-03-05', start: '15:00' }],
  ['2024-12-31T23:30:00', { date: '2025-01-01', start: '00:00' }],
])('a form that opens at %s proposes the next whole hour', (now, proposed) =>
  expect(newPlan(new Date(now))).toMatchObject(proposed),
);

test.each([
  [{ title: '  ', date: 'soon' }, 'Enter a title.'],
  [{ date: '2040-3-4' }, 'Enter a date'],
  [{ date: '2040-02-30' }, 'Enter a date'],
  [{ date: '2040-13-01' }, 'Enter a date'],
  [{ start: '9:00' }, 'Enter a date'],
  [{ start: '25:00' }, 'Enter a date'],
  [{ invitees: 'nora@wickford' }, 'Invite people by email'],
])('%o is refused: %s', (fault, reason) => expect(() => readPlan({ ...plan, ...fault })).toThrow(reason));

test('a plan lasts an hour, and keeps names and addresses apart', () => {
  expect(readPlan({ ...plan, invitees: ' Theo Lindqvist ; helen@lumen.co.test,, jun' })).toEqual({
    title: 'Prices',
    startAt: '2040-03-04T10:00:00.000Z',
    endAt: '2040-03-04T11:00:00.000Z',
    timezone: 'UTC',
    inviteEmails: ['helen@lumen.co.test'],
    names: ['Theo Lindqvist', 'jun'],
  });
  expect(readPlan(plan)).toMatchObject({ inviteEmails: undefined, names: [] });
});

test('a name must mean exactly one member', () => {
  const members = ['Theo Lindqvist', 'Jun Takeda', 'jun takeda'].map((fullName, index) => ({
    id: String(index),
    email: `${index}@wickford.test`,
    fullName,
    status: 'active',
  }));
  expect(findByName(['theo lindqvist', '1@WICKFORD.test'], members)).toEqual(['0', '1']);
  expect(() => findByName(['Jun Takeda', 'Theo Lindqvist', 'Nora'], members)).toThrow(
    'Could not match Jun Takeda, Nora. Use an email address.',
  );
  const gone = members.map((member) => ({ ...member, status: 'disabled' }));
  expect(() => findByName(['Theo Lindqvist'], gone)).toThrow('Could not match Theo Lindqvist.');
});
