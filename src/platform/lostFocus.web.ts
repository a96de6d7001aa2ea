import { focusOn, type Place, placeOf } from './focusPlace.web';

/**
 * Browsers drop the focus when its control goes or can't be pressed for a while, as each button does while it saves. Who
 * goes by keys finds it again: at the control as soon as that can be pressed, at what has come into its place, at what
 * they used before beside it, or at what it stood in.
 */
const KEPT_PLACES = 50;
/** A control that stays off for longer has done its work. */
const PATIENCE_MS = 1000;

/** Where the keys have been, the last place first. */
let places: Place[] = [];
/** Those where something was written or pressed. The keys go through many others on their way. */
const used = new WeakSet<Place>();
const markUsed = () => {
  if (places[0]) used.add(places[0]);
};
let patience = 0;

const remember = (control: Element | null) => {
  if (control && control !== document.body) places = [placeOf(control as HTMLElement), ...places].slice(0, KEPT_PLACES);
};

function findFocus(hasWaited = false) {
  clearTimeout(patience);
  if (document.activeElement !== document.body) return;
  const isPlace = (element: HTMLElement) =>
    element.isConnected &&
    element.checkVisibility({ visibilityProperty: true }) &&
    !element.closest('[inert]') &&
    !(hasWaited && element.matches(':disabled'));
  const around = places.flatMap((place) => place.around).find(isPlace);
  // Beside a button that has gone or has done its work stands what was used before, such as the field that "Add" has emptied.
  const isBeside = (control: HTMLElement) => hasWaited || around?.contains(control);
  const candidates = hasWaited ? places.filter((place) => used.has(place)) : places;
  const controls = candidates.map(({ here }) => here()).filter((control) => control !== undefined);
  const place = controls.find((control) => isPlace(control) && isBeside(control)) ?? around;
  if (place?.matches(':disabled')) patience = window.setTimeout(findFocus, PATIENCE_MS, true);
  else if (place) focusOn(place);
}

// Who types or taps on a phone has no such key, and wants no keyboard back that was closed.
let goesByKeys = false;
/** The button that they pressed may have gone with what it did. */
export const isDoneByKeys = () =>
  document.activeElement === document.body
    ? goesByKeys
    : Boolean(document.activeElement?.matches(':focus-visible:not(input, textarea)'));
const findSoon = () => requestAnimationFrame(() => setTimeout(findFocus));
const changes = new MutationObserver(findSoon);
const watched = { subtree: true, childList: true, attributeFilter: ['disabled', 'inert'] };

document.addEventListener(
  'keydown',
  ({ key }) => {
    // Enter leaves a field of one line, which closes the keyboard of a phone.
    if (key === 'Enter' && goesByKeys) findSoon();
    if (key !== 'Tab' || goesByKeys) return;
    goesByKeys = true;
    remember(document.activeElement);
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
  // A browser is content with the edge of what stands beside the screen.
  if (control.tabIndex >= 0 || control.matches('button'))
    control.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  remember(control);
});
