import type * as Phone from './startLink';

export const startToken: typeof Phone.startToken = new URLSearchParams(globalThis.location?.search).get('token');
