import type { SuiteFile } from './suiteFiles';

type TextStyle = {
  fontFamily: string;
  fontSize: number;
  fontWeight: number;
  color: string;
  align: 'left' | 'center';
  verticalAlign?: 'middle';
  lineHeight?: number;
};

/** The place of an element, counted from the top left corner of the slide. */
type ElementFrame = { id: string; x: number; y: number; w: number; h: number; zIndex: number };

export type SlideElement =
  | (ElementFrame & { type: 'text'; text: string; style: TextStyle })
  | (ElementFrame & { type: 'shape'; shape: 'rect'; style: { fill: string; opacity: number } });

export type Slide = {
  id: string;
  name: string;
  background: { type: 'color'; value: string };
  elements: SlideElement[];
  /** Notes for the speaker. */
  notes: string;
};

/** The content of a presentation. */
export type SlideDeck = {
  id: string;
  title: string;
  width: number;
  height: number;
  slides: Slide[];
  theme: { primary: string; accent: string; fontHeading: string; fontBody: string };
};

export type Presentation = SuiteFile & {
  /** The deck, stored as it came, so it may be anything. */
  deck?: unknown;
  slideCount: number;
  lastEditedBy: string;
};
