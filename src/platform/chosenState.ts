import type { Role } from 'react-native';

/** Says of a control that it is the chosen one of several. */
export const chosenState = (_role: Role, isChosen: boolean): object => ({ 'aria-selected': isChosen });
