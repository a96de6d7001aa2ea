import { isSame } from '@/shared/basics/isSame';
import type { Fields } from '@/shared/basics/looseFields';

/**
 * The symbol under which a request carries what stood in its fields before the person changed them. JSON leaves it out,
 * copies keep it.
 */
const BEFORE = Symbol('before');
type Carrying<Body> = Body & { [BEFORE]?: Partial<Body> };

/**
 * Says what a change goes on from (optimistic locking). It travels beside the request, whose own shape stays as it is,
 * and the server refuses to replace anything newer. Forms say it by themselves: see useForm.
 */
export const goingOnFrom = <Body extends object>(before: object, body: Body): Body => ({ ...body, [BEFORE]: before });

/** Adds what else the person has seen of the record: the server refuses a step that they would not expect. */
export const havingSeen = <Body extends object>(also: object, body: Body): Body =>
  goingOnFrom({ ...seenBefore(body), ...also }, body);

export const seenBefore = <Body extends object>(body?: Carrying<Body>) => body?.[BEFORE];

/** The symbol under which a request names its wish. */
const WISH = Symbol('wish');

/**
 * Names the wish that a request belongs to, such as a letter or what stands in a form: corrected after a lost answer, it
 * is still the same one, and the server does it once. Forms give theirs with their values.
 */
export const ofWish = <Body extends object>(wish: string | undefined, body: Body): Body => ({ ...body, [WISH]: wish });
export const wishOf = <Body extends object>(body?: Body & { [WISH]?: string }) => body?.[WISH];

/** Makes a request of a form's values. It goes on from the record that the form was filled with, if there was one. */
export function requestFrom<Values extends object, Body extends object>(
  values: Values,
  write: (values: Values) => Body,
): Body {
  const body = ofWish(wishOf(values), write(values));
  const before = seenBefore(values);
  try {
    return before ? goingOnFrom(write(before as Values), body) : body;
  } catch {
    return body;
  }
}

/** Makes a request of the changed fields alone, for records that take single ones. */
export function changesFrom<Values extends object, Body extends object>(
  values: Values,
  write: (values: Values) => Body,
): Partial<Body> {
  const body = requestFrom(values, write);
  const before: Partial<Body> = seenBefore(body) ?? {};
  const isChanged = ([name]: [string, unknown]) => !isSame(body[name as keyof Body], before[name as keyof Body]);
  const only = (fields: object) => Object.fromEntries(Object.entries(fields).filter(isChanged)) as Partial<Body>;
  return goingOnFrom(only(before), only(body));
}

/**
 * Corrects what a request goes on from, where a form shows a field otherwise than its record holds it, such as a
 * standard colour for none: else the server takes the difference for a colleague's change.
 */
export function overHeld<Body extends object>(body: Body, shown: Partial<Body>, held: Partial<Body>): Body {
  const before: Partial<Body> = seenBefore(body) ?? {};
  const isAsShown = ([name]: [string, unknown]) => isSame(before[name as keyof Body], shown[name as keyof Body]);
  return goingOnFrom({ ...before, ...Object.fromEntries(Object.entries(held).filter(isAsShown)) }, body);
}

type Shown = { before: Fields; theirs: Fields; own: Fields };

/**
 * Goes on from another person's version that this one was shown, where they have written something else since, such as
 * both versions put together: else the same question would come at every save.
 */
export function goingOnFromShown<Body extends object>(body: Body, shown?: Shown): Body {
  const own = body as Fields;
  const before: Fields = seenBefore(body) ?? {};
  const isOver = ([name]: [string, unknown]) =>
    isSame(before[name], shown?.before[name]) &&
    ![before[name], shown?.own[name]].some((last) => isSame(own[name], last));
  const over = Object.entries(shown?.theirs ?? {}).filter(isOver);
  return over.length > 0 ? goingOnFrom({ ...before, ...Object.fromEntries(over) }, body) : body;
}
