import { AccentButton } from './AccentButton';
import type { ButtonProps } from './Button';

/** The accent button in the size for pages and cards, as wide as its label. */
export const GoldButton = (props: ButtonProps) => <AccentButton compact narrow {...props} />;
