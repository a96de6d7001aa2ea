/*
 * Turns names and texts into slides whose boxes are laid out for a canvas of 1920 by 1080. A
 * layout hands its texts, boxes and styles to `words`, which makes text elements, and passes these
 * to `slide`, which adds the background and empty notes. Both draw a random id, so two calls with
 * the same arguments give slides with different ids.
 */
import type { Slide, SlideElement } from './slides';

type TextElement = Extract<SlideElement, { type: 'text' }>;
type Box = [x: number, y: number, w: number, h: number];

export const FONT = 'Inter, system-ui, sans-serif';
const WHITE = '#ffffff';
export const NIGHT = '#0f172a';
export const NAVY = '#1e3a5f';

/**
 * Without `as const`, values such as 'center' would widen to string and no longer fit the
 * element's style. BIG, HEADING and BODY lack a font size, so the type check fails until the
 * caller adds one.
 */
const BIG = { fontWeight: 700, color: WHITE, align: 'center', verticalAlign: 'middle' } as const;
const SUBTITLE = { fontSize: 28, fontWeight: 400, color: '#94a3b8', align: 'center' } as const;
const HEADING = { fontWeight: 700, color: NIGHT, align: 'left' } as const;
const BODY = { fontWeight: 400, color: '#334155', align: 'left', lineHeight: 1.5 } as const;

/**
 * Writes a random fraction in base 36, drops the leading "0." and keeps at most eight characters.
 * A short fraction gives a short id: 0.5 reads "0.i" and becomes "el-i".
 */
const uid = (prefix: 'slide' | 'el') => `${prefix}-${Math.random().toString(36).slice(2, 10)}`;

const words = (text: string, [x, y, w, h]: Box, zIndex: number, style: Omit<TextElement['style'], 'fontFamily'>) =>
  ({ id: uid('el'), type: 'text', x, y, w, h, zIndex, text, style: { fontFamily: FONT, ...style } }) as const;

/**
 * The default array is made anew at each call, so empty slides do not share their elements.
 */
const slide = (name: string, color: string, elements: SlideElement[] = []): Slide => ({
  id: uid('slide'),
  name,
  background: { type: 'color', value: color },
  elements,
  notes: '',
});

const listed = (points: string[]) => points.map((point) => `• ${point}`).join('\n');

export const plainSlide = (name: string) => slide(name, WHITE);

/**
 * Both boxes are centred on the width of 1920: 160 + 1600 + 160 for the title and 240 + 1440 + 240
 * for the subtitle.
 */
export const titleSlide = (name: string, title: string, subtitle: string, color = NIGHT) =>
  slide(name, color, [
    words(title, [160, 360, 1600, 140], 1, { ...BIG, fontSize: 64 }),
    words(subtitle, [240, 520, 1440, 80], 2, SUBTITLE),
  ]);

export const sectionSlide = (name: string) =>
  slide(name, NAVY, [words('Section', [160, 420, 1600, 160], 1, { ...BIG, fontSize: 56 })]);

/**
 * The left column ends at 120 + 800 = 920 and the right one starts at 1000, which leaves a gap of
 * 80. It ends at 1800, as far from the edge as the left one.
 */
export const columnsSlide = (name: string) =>
  slide(name, WHITE, [
    words('Two-column layout', [120, 80, 1680, 90], 1, { ...HEADING, fontSize: 40 }),
    words(`Left column\n\n${listed(['Point one', 'Point two', 'Point three'])}`, [120, 220, 800, 700], 2, {
      ...BODY,
      fontSize: 26,
    }),
    words(`Right column\n\n${listed(['Detail A', 'Detail B', 'Detail C'])}`, [1000, 220, 800, 700], 3, {
      ...BODY,
      fontSize: 26,
    }),
  ]);

const TALKING_POINTS = ['First talking point', 'Second talking point', 'Third talking point'];

/**
 * The points end at 240 + 600 = 840, clear of the footer that starts at 1000. An empty list is
 * kept and gives an empty text box; the default points stand in for undefined alone.
 */
export const pointsSlide = (name: string, heading: string, points = TALKING_POINTS, fontSize = 40) =>
  slide(name, WHITE, [
    words(heading, [120, 100, 1680, 100], 1, { ...HEADING, fontSize }),
    words(listed(points), [120, 240, 1680, 600], 2, { ...BODY, fontSize: 28 }),
  ]);

/** A slide with these texts, the first of which is its heading. */
export const textSlide = (name: string, [heading = '', ...rest]: string[]) =>
  slide(name, WHITE, [
    words(heading, [120, 100, 1680, 100], 1, { ...HEADING, fontSize: 40 }),
    ...rest.map((text, index) => {
      // The texts share a height of 780 from y = 240 on. Three of them get 260 each and start at
      // 240, 500 and 760. Without texts the callback never runs, so nothing is divided by zero.
      const height = 780 / rest.length;
      return words(text, [120, 240 + index * height, 1680, height], index + 2, { ...BODY, fontSize: 28 });
    }),
  ]);

/** A bar along the foot of a slide, behind everything else. */
export const footer = (): SlideElement => ({
  id: uid('el'),
  type: 'shape',
  shape: 'rect',
  x: 0,
  y: 1000,
  w: 1920,
  h: 80,
  zIndex: 0,
  style: { fill: NAVY, opacity: 1 },
});
