/** What stood in the fields of a request before the person changed them, by the request. */
const seen = new WeakMap<object, object>();

/**
 * Says what a change goes on from. It travels beside the request, whose own shape stays as it is, and the server
 * refuses to replace anything newer. Forms say it by themselves: see useForm.
 */
export function goingOnFrom<Body extends object>(before: Partial<Body>, body: Body): Body {
  seen.set(body, before);
  return body;
}

export const seenBefore = (body?: object) => body && seen.get(body);

/** The request that the values of a form come to, which goes on from what they went on from. */
export function requestFrom<Values extends object, Body extends object>(
  values: Values,
  write: (values: Values) => Body,
): Body {
  const before = seenBefore(values) as Values | undefined;
  return before ? goingOnFrom(write(before), write(values)) : write(values);
}
