/** Whoever has opened something by a long press lets go of it, and presses nothing by that. Phones see to it themselves. */
export const useLetGo = (): void => {};
