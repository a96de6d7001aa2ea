import { readdirSync } from 'node:fs';

import { expect, test } from 'vitest';

const paths = ['src', 'server', 'e2e', 'scripts'].flatMap((room) =>
  readdirSync(room, { recursive: true }).map((path) => `${room}/${path}`),
);

/** Most Macs and Windows take Hours.tsx for hours.ts when a file imports './hours'. */
test('no two files or folders differ only by their capitals', () => {
  const names = [...new Set(paths.map((path) => path.replace(/\.[^/\\]*$/, '')))];
  const seen = new Set<string>();
  const pairs = names.filter((name) => seen.size === seen.add(name.toLowerCase()).size);
  expect(pairs).toEqual([]);
});

/** The bundler takes drawer.ts before drawer.web.tsx, also for a browser. */
test('what replaces a file on one platform has the same ending', () => {
  const otherEnding = (path: string) =>
    path.replace(/\.(?:web|ios|android)\.(tsx?)$/, (_, end) => (end === 'ts' ? '.tsx' : '.ts'));
  expect(paths.filter((path) => otherEnding(path) !== path && paths.includes(otherEnding(path)))).toEqual([]);
});
