/*
 * Lists the preset looks of a form and picks the one that templates start with.
 */
import type { FormTheme, FormThemePreset } from '@/shared';

/**
 * The id is also written into the theme as `preset`, so a form's theme still tells which preset it
 * came from.
 */
const theme = (id: string, label: string, look: Omit<FormTheme, 'preset'>): FormThemePreset => ({
  id,
  label,
  theme: { preset: id, ...look },
});

/**
 * Has a name of its own because it is both the first of `THEMES` and the source of `plainTheme`.
 */
const PAPER = theme('paper', 'Paper', {
  accent: '#b4520a',
  background: '#fdf9f1',
  text: '#2a2118',
  radius: 10,
  font: 'Inter',
});

/** The looks that a form can have. The first is the one of every new form. */
export const THEMES: FormThemePreset[] = [
  PAPER,
  theme('lamplight', 'Lamplight', {
    accent: '#f5a623',
    background: '#161b2e',
    text: '#f4efe4',
    radius: 16,
    font: 'Inter',
  }),
  theme('harbour', 'Harbour', {
    accent: '#0b5c8a',
    background: '#eef5f9',
    text: '#10283a',
    radius: 6,
    font: 'Inter',
  }),
  theme('moss', 'Moss', { accent: '#2f6b3c', background: '#f2f6ee', text: '#1b2a1d', radius: 24, font: 'Georgia' }),
  theme('ink', 'Ink', { accent: '#111111', background: '#ffffff', text: '#111111', radius: 0, font: 'Georgia' }),
];

/**
 * Only the theme, without id and label, as a form's schema stores it.
 */
export const plainTheme = PAPER.theme;
