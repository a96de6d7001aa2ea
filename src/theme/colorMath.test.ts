import { expect, test } from 'vitest';

import { contrastRatio, isDark, isMidTone, mix, parseHex, relativeLuminance, rgbToHex } from './colorMath';
import { brandColors, onWhite } from './tokens';

test.each([
  ['#abc', { r: 170, g: 187, b: 204 }],
  [' 0E1A30 ', { r: 14, g: 26, b: 48 }],
  ['#abcd', null],
  ['teal', null],
  [undefined, null],
])('%s is read as %j', (text, rgb) => expect(parseHex(text)).toEqual(rgb));

test.each([
  [mix('#000000', '#ffffff', 0.5), '#808080'],
  [mix('#123456', '#ffffff', 7), '#ffffff'],
  [mix('Teal', '#ffffff', 0.5), 'Teal'],
  [rgbToHex({ r: -4, g: 300, b: 15.5 }), '#00ff10'],
])('%s', (result, expected) => expect(result).toBe(expected));

test('contrast runs from 1 to 21', () => {
  expect(contrastRatio('#000000', '#FFFFFF')).toBeCloseTo(21);
  expect(contrastRatio('#F5A623', '#F5A623')).toBe(1);
  expect(relativeLuminance('teal')).toBe(0.15);
  expect([isMidTone('#d97706'), isDark('#d97706')]).toEqual([true, true]);
});

const header = (primaryColor: string, logoUri?: string) => {
  const { hero, chrome } = brandColors({ primaryColor, accentColor: '#F5A623', logoUri });
  return [hero, chrome.headerBgEnd, chrome.logoVariant, chrome.onHeader, chrome.useLogoPlate];
};

test.each([
  ['dark', '#0E1A30', undefined, ['#0E1A30', '#212c41', 'light', '#FFFFFF', false]],
  ['a middle blue', '#3B82F6', undefined, ['#3B82F6', '#4b8cf7', 'light', '#FFFFFF', false]],
  ['amber', '#F5A623', undefined, ['#986716', '#bf811b', 'light', '#FFFFFF', false]],
  ['white', '#FFFFFF', 'logo.png', ['#FFFFFF', '#f0f0f0', 'dark', '#0F172A', true]],
  ['a name', 'teal', undefined, ['teal', 'teal', 'light', '#FFFFFF', false]],
  ['nothing', '', undefined, ['#0E1A30', '#212c41', 'light', '#FFFFFF', false]],
])('a brand in %s gets a legible header', (_, primary, logo, expected) =>
  expect(header(primary, logo)).toEqual(expected),
);

test.each([
  ['#FFFFFF', '#0E1A30'],
  ['#F5A623', '#c4851c'],
  ['#3B82F6', '#3B82F6'],
  ['teal', 'teal'],
])('a brand in %s marks its buttons in %s, which can be read on white', (primary, shade) =>
  expect(onWhite(primary)).toBe(shade),
);
