import type * as Phone from './described';

/** The library does not hand this attribute on. */
export const described: typeof Phone.described = (description) => ({
  ref: (control: Element | null) => control?.setAttribute('aria-description', description),
});
