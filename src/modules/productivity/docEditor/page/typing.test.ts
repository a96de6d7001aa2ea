import { expect, test } from 'vitest';

import { addressIn } from './typing';

test.each([
  ['see www.wickford.test', 'www.wickford.test'],
  ['see www.wickford.test.', 'www.wickford.test'],
  ['(see https://wickford.test/lamps?on=1)', 'https://wickford.test/lamps?on=1'],
  ['“https://wickford.test/lamps/”!', 'https://wickford.test/lamps/'],
  ['https://wickford.test/Lamp_(light)).', 'https://wickford.test/Lamp_(light)'],
  ['https://…', ''],
  ['no address', ''],
])('in “%s” the address is “%s”', (text, address) => expect(addressIn(text)[0]).toBe(address));
