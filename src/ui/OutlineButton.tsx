import type { ComponentProps } from 'react';

import { QuietButton } from './QuietButton';

/** The quiet button as wide as its label. */
export const OutlineButton = (props: ComponentProps<typeof QuietButton>) => <QuietButton narrow {...props} />;
