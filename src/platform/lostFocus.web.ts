import { type FocusPlace, focusOn, keysPlace, placeOf, showWhole } from './focusPlace.web';

const KEPT_PLACES = 50;
/** A control that stays off for longer has done its work. */
const PATIENCE_MS = 1000;

/** Since the last Tab. Who types or taps on a phone has no such key, and wants no keyboard back that was closed. */
let goesByKeys = false;
/** Where the keys have been, the last place first. In most they were only on their way; in some, something was written or pressed. */
let places: (FocusPlace & { isUsed?: true })[] = [];
let patience = 0;

const remember = (control: HTMLElement) => {
  places = [placeOf(control), ...places].slice(0, KEPT_PLACES);
};
const markUsed = () => {
  if (places[0]) places[0].isUsed = true;
};

/**
 * Browsers drop the focus when its control goes or can't be pressed for a while, as each button does while it saves. Who
 * goes by keys finds it again: at the control as soon as that can be pressed, at what has come into its place, at what
 * they used before beside it, or at what it stood in.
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
  // A button that has done its work leads back to what was used before, such as the field that "Add" has emptied.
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

/** The button that they pressed may have gone with what it did. */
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
// What something else covers loses it a little later than the page has changed.
document.addEventListener('focusout', ({ target }) => {
  if (goesByKeys && !(target as HTMLElement).checkVisibility({ visibilityProperty: true })) findSoon();
});
document.addEventListener('focusin', ({ target }) => {
  if (!goesByKeys) return;
  const control = target as HTMLElement;
  if (control.tabIndex >= 0 || control.matches('button')) showWhole(control);
  remember(control);
});
