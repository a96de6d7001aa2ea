import { refuse } from './refusals';

const IS_LOCAL = /^(::1|(::ffff:)?127\.[\d.]+)$/;
const IS_LOCAL_HOST = /^https?:\/\/(localhost|127\.[\d.]+|\[::1\])(:\d+)?$/;

/** For pages that stand in for the outside world. The address must be local too: any page can have its own name lead here. */
export function admitThisMachine({ ip, origin }: { ip: string; origin: string }) {
  if (!IS_LOCAL.test(ip) || !IS_LOCAL_HOST.test(origin))
    refuse(403, 'This page opens on the machine of the server alone.');
}
