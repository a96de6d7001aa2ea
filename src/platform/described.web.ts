import type * as Phone from './described';

/** The library does not hand this attribute on. */
export const described: typeof Phone.described = (description) => {
  let shown: Element | null = null;
  const ref = (control: Element | null) => {
    shown?.removeAttribute('aria-description');
    control?.setAttribute('aria-description', description);
    shown = control;
  };
  return { ref };
};
