import { type FormTheme, onAccent } from '@/shared';

import { Markup } from '../core/page';
import { plainTheme } from './themes';

/** A colour of a theme. It comes from a request and ends up in a style, so nothing but a colour may pass. */
const color = (text: string, other: string) => (/^#([\da-f]{3}|[\da-f]{6})$/i.test(text) ? text : other);
const font = (text: string) => (/^[\w -]+$/.test(text) ? `"${text}", ` : '');

/** Dresses a plain page in a form's theme. */
export function lookOf(theme: FormTheme): Markup {
  const accent = color(theme.accent, plainTheme.accent);
  const background = color(theme.background, plainTheme.background);
  const text = color(theme.text, plainTheme.text);
  const radius = Number(theme.radius) || 0;
  const isDark = onAccent(background) === '#ffffff';
  return new Markup(`<style>
    :root { color-scheme: ${isDark ? 'dark' : 'light'}; accent-color: ${accent}; background: ${background} }
    body { color: ${text}; background: ${background}; font-family: ${font(theme.font)}system-ui, sans-serif }
    fieldset, .question { margin: 0 0 1.5rem; padding: 0; border: 0; min-width: 0 }
    legend, .question > label { display: block; padding: 0; font-weight: 600 }
    .choice { display: flex; gap: .75rem; align-items: baseline; padding: .5rem 0; overflow-wrap: anywhere }
    .help { display: block; font-weight: 400; opacity: .8 }
    h1, h2, p, legend, label { overflow-wrap: anywhere }
    h2 { font-size: 1.2rem }
    progress { width: 100% }
    input:not([type=radio], [type=checkbox]), textarea, select { box-sizing: border-box; width: 100%; margin-top: .4rem;
      padding: .7rem .8rem; border: 1px solid color-mix(in srgb, ${text} 45%, transparent); border-radius: ${radius / 2}px;
      font: inherit; color: inherit; background: color-mix(in srgb, ${background} 35%, Canvas) }
    .refusal { padding: .75rem 1rem; border: 2px solid ${accent}; border-radius: ${radius / 2}px; font-weight: 600 }
    .row { display: flex; flex-direction: row-reverse; justify-content: space-between; gap: 1rem }
    .button { border-radius: ${radius}px; color: ${onAccent(accent)}; background: ${accent} }
    .quiet { color: inherit; background: transparent; border: 1px solid color-mix(in srgb, ${text} 45%, transparent) }
    .more { position: absolute; left: -999rem }
  </style>`);
}
