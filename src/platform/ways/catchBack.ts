/** On phones the sheets and dialogues hear of the way back from the system itself. */
export const catchBack = (_close: () => void, _key?: 'Escape') => (): void => {};
