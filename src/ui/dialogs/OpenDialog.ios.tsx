import type * as Drawn from './OpenDialog';

/** The system draws its own dialogues. */
export const OpenDialog: typeof Drawn.OpenDialog = () => null;
