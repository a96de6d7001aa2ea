import type { Role } from 'react-native';

/** A phone has no keys to press things with. */
export const pressedByKeys = (_role: Role, _press: () => void): object => ({});
