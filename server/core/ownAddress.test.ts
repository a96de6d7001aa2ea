import { expect, test } from 'vitest';

import { personAt } from '../demo/people';
import { testServer } from '../testing/testServer';
import { noteAddress, ownAddress } from './ownAddress';

const server = await testServer();

test('links lead where an owner has come in, and stay there while the owner is in the office or at the server', () => {
  const { org } = server;
  const after = (who: string | undefined, address: string) => {
    noteAddress(org, personAt(org, who), address);
    return ownAddress(org);
  };
  expect(after(undefined, 'http://192.168.1.5:4000')).toBe('http://192.168.1.5:4000');
  expect(after(undefined, 'https://suite.test')).toBe('https://suite.test');
  for (const address of ['http://localhost:4000', 'http://192.168.1.5:4000', 'http://suite.test'])
    expect(after(undefined, address)).toBe('https://suite.test');
  expect(after('Amara', 'https://prize.test')).toBe('https://suite.test');
  expect(after(undefined, 'https://new.suite.test')).toBe('https://new.suite.test');
});
