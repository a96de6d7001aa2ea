/*
 * Ties app.json, package.json and APP_VERSION together; the last pads its patch number, so 1.4.2
 * reads v1.4.02.
 */
import { expect, test } from 'vitest';

import { expo } from '../../app.json';
import { version } from '../../package.json';
import { APP_VERSION } from './version';

test('people read the version that the stores know', () => {
  expect(expo.version).toBe(version);
  expect(APP_VERSION).toBe(`v${version.replace(/\d+$/, (patch) => patch.padStart(2, '0'))}`);
});
