import type { Role } from 'react-native';

/** Marks a control as the chosen one of several. */
export const chosenState = (_role: Role, isChosen: boolean): object => ({ 'aria-selected': isChosen });
