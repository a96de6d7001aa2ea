import type { RefObject } from 'react';
import type { TextInput } from 'react-native';

type CellPosition = { row: number; column: number };

/** On phones, fingers choose a cell. */
export const gridKeys = (_place: CellPosition, _content: RefObject<TextInput | null>): object => ({});

/** Goes to the cells of a table, and to all that scrolls them. */
export const cellKeys: object = {};
