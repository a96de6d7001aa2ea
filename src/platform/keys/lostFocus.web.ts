import { type FocusPlace, focusOn, keysPlace, placeOf, showWhole } from './focusPlace.web';

const KEPT_PLACES = 50;
/** After how many milliseconds a disabled control has done its work for good. */
const PATIENCE_MS = 1000;

/**
 * Whether the person has used Tab last. Whoever types or taps on a phone has no such key, and wants no keyboard back
 * that was closed.
 */
let goesByKeys = false;
/** The places that had the focus, the last one first. In those that are used, something was written or pressed. */
let places: (FocusPlace & { isUsed?: true })[] = [];
let patience = 0;

const remember = (control: HTMLElement) => {
  places = [placeOf(control), ...places].slice(0, KEPT_PLACES);
};
const markUsed = () => {
  if (places[0]) places[0].isUsed = true;
};

/**
 * Finds a lost focus again. Browsers drop it when its control goes or is disabled, as each button is while it saves.
 * People who use keys then get it back: at the control as soon as it is enabled, at the one in its place, at the one
 * that they used before beside it, or at what it stood in.
 */
function findFocus(hasWaited = false) {
  clearTimeout(patience);
  if (document.activeElement !== document.body) return;
  const isOpen = (element: HTMLElement) =>
    element.isConnected &&
    element.checkVisibility({ visibilityProperty: true }) &&
    !element.closest('[inert]') &&
    !(hasWaited && element.matches(':disabled'));
  const around = places.flatMap((place) => place.around).find(isOpen);
  // A button that has done its work leads back to the control before, such as the field that "Add" has emptied.
  const control = places
    .filter(({ isUsed }) => isUsed || !hasWaited)
    .map(({ here }) => here())
    .find((found) => found && isOpen(found) && (hasWaited || around?.contains(found)));
  const place = control ?? around;
  if (place?.matches(':disabled')) patience = window.setTimeout(findFocus, PATIENCE_MS, true);
  else if (place) focusOn(place);
}

const findSoon = () => requestAnimationFrame(() => setTimeout(findFocus));
const changes = new MutationObserver(findSoon);
const watched = { subtree: true, childList: true, attributeFilter: ['disabled', 'inert'] };

/** Whether somebody goes by keys. The button that they pressed may have gone by now. */
export const isDoneByKeys = () =>
  document.activeElement === document.body
    ? goesByKeys
    : Boolean(document.activeElement?.matches(':focus-visible:not(input, textarea)'));

document.addEventListener(
  'keydown',
  ({ key }) => {
    // Enter leaves a field of one line, which closes the keyboard of a phone.
    if (key === 'Enter' && goesByKeys) findSoon();
    if (key !== 'Tab' || goesByKeys) return;
    goesByKeys = true;
    if (document.activeElement !== document.body) remember(keysPlace());
    markUsed();
    changes.observe(document.body, watched);
  },
  true,
);
document.addEventListener(
  'pointerdown',
  () => {
    goesByKeys = false;
    places = [];
    changes.disconnect();
    clearTimeout(patience);
  },
  true,
);
document.addEventListener('input', markUsed, true);
document.addEventListener('click', markUsed, true);
// An element that something else covers loses the focus a little later than the page has changed.
document.addEventListener('focusout', ({ target }) => {
  if (goesByKeys && !(target as HTMLElement).checkVisibility({ visibilityProperty: true })) findSoon();
});
document.addEventListener('focusin', ({ target }) => {
  if (!goesByKeys) return;
  const control = target as HTMLElement;
  if (control.tabIndex >= 0 || control.matches('button')) showWhole(control);
  remember(control);
});
