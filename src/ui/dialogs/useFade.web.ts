import type * as Elsewhere from './useFade';

/** Modals fade in by the page's own style. The library would keep the focus beneath until its animation is done. */
export const useFade: typeof Elsewhere.useFade = () => ({ animationType: 'none' });
