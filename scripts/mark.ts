import { BEAM, RING, STROKE } from '../src/shell/brand/mark';

export const svg = (box: string, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box}">${content}</svg>`;

const mark = (beam: string) => `<g fill="none" stroke-width="${STROKE}" stroke-linecap="round">
  <path d="${RING}" stroke="#fff"/><path d="${BEAM}" stroke="${beam}"/></g>`;

/** The platform's mark with a margin around it, on a ground that fills the square or only rounds it off. */
export function icon(margin: number, ground = 'none', radius = 0, beam = '#f5a623') {
  const side = 48 + 2 * margin;
  const plate = `<rect x="${-margin}" y="${-margin}" width="${side}" height="${side}" rx="${radius}" fill="${ground}"/>`;
  return svg(`${-margin} ${-margin} ${side} ${side}`, plate + mark(beam));
}

/** The mark as it stands on every screen of the app. */
export const LOGO_MARK = icon(0, '#22345a', 12);
