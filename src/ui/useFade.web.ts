import type * as Elsewhere from './useFade';

/** The page's own style lets it fade in. The library would keep the keys with what lies beneath until that is done. */
export const useFade: typeof Elsewhere.useFade = () => ({ animationType: 'none' });
