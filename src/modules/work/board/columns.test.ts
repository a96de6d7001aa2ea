import { expect, test } from 'vitest';

import type { BoardStatus, WorkItem, WorkProject } from '@/shared/projects';

import { boardColumns, fillOf } from './columns';

const status = (name: string, wipLimit?: number): BoardStatus => ({
  key: name,
  name,
  category: name === 'backlog' ? 'backlog' : 'todo',
  wipLimit,
});
const namesOf = (statuses: BoardStatus[]) => boardColumns({ statuses } as WorkProject).map(({ name }) => name);

test('a board has the columns of its project without the backlog, or the usual ones', () => {
  expect(namesOf([])).toEqual(['To Do', 'In Progress', 'In Review', 'Done']);
  expect(namesOf([status('backlog'), status('kiln')])).toEqual(['kiln']);
  expect(namesOf([status('backlog')])).toEqual([]);
});

test.each([
  [3, 3, { text: '3/3', isOver: false }],
  [3, 4, { text: '4/3', isOver: true }],
  [0, 4, null],
  [undefined, 4, null],
])('a column with the limit %s and %d items shows %j', (limit, count, fill) =>
  expect(fillOf(status('kiln', limit), Array<WorkItem>(count))).toEqual(fill),
);
