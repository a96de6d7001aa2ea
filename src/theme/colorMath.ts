type Rgb = { r: number; g: number; b: number };

/** The parts of a colour such as "#abc" or "#aabbcc", with or without the "#". */
export function parseHex(color?: string): Rgb | null {
  const digits = color?.trim().match(/^#?([\da-f]{3}|[\da-f]{6})$/i)?.[1];
  if (!digits) return null;
  const long = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  const channel = (at: number) => Number.parseInt(long.slice(at, at + 2), 16);
  return { r: channel(0), g: channel(2), b: channel(4) };
}

export function rgbToHex({ r, g, b }: Rgb): string {
  const channel = (value: number) =>
    Math.min(255, Math.max(0, Math.round(value)))
      .toString(16)
      .padStart(2, '0');
  return `#${channel(r)}${channel(g)}${channel(b)}`;
}

/** The luminance of a colour, from 0 to 1, as WCAG 2 defines it. What is no colour counts as a dark one. */
export function relativeLuminance(color: string): number {
  const rgb = parseHex(color);
  if (!rgb) return 0.15;
  const linear = (value: number) => {
    const share = value / 255;
    return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  };
  return 0.2126 * linear(rgb.r) + 0.7152 * linear(rgb.g) + 0.0722 * linear(rgb.b);
}

export function contrastRatio(one: string, other: string): number {
  const [darker, lighter] = [relativeLuminance(one), relativeLuminance(other)].sort((a, b) => a - b) as [
    number,
    number,
  ];
  return (lighter + 0.05) / (darker + 0.05);
}

/** Mixes a colour with another one, by a weight from 0 to 1. */
export function mix(from: string, to: string, weight: number): string {
  const [a, b] = [parseHex(from), parseHex(to)];
  if (!a || !b) return from || to || '#0E1A30';
  const t = Math.min(1, Math.max(0, weight));
  return rgbToHex({ r: a.r + (b.r - a.r) * t, g: a.g + (b.g - a.g) * t, b: a.b + (b.b - a.b) * t });
}

export const darken = (color: string, weight: number) => mix(color, '#000000', weight);
export const lighten = (color: string, weight: number) => mix(color, '#ffffff', weight);

export function isMidTone(color: string): boolean {
  const luminance = relativeLuminance(color);
  return luminance >= 0.26 && luminance <= 0.72;
}

export const isDark = (color: string) => relativeLuminance(color) < 0.45;
