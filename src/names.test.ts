import { readdirSync } from 'node:fs';

import { expect, test } from 'vitest';

/** The disks of most Macs and of Windows take Hours.tsx for hours.ts when a file imports './hours'. */
test('no two files or folders differ only by their capitals', () => {
  const paths = ['src', 'server', 'e2e', 'scripts'].flatMap((room) =>
    readdirSync(room, { recursive: true }).map((path) => `${room}/${path}`),
  );
  const names = [...new Set(paths.map((path) => path.replace(/\.[^/\\]*$/, '')))];
  const seen = new Set<string>();
  const pairs = names.filter((name) => seen.size === seen.add(name.toLowerCase()).size);
  expect(pairs).toEqual([]);
});
