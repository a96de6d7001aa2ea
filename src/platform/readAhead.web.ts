import { readEntries } from './database.web';

// scripts/page.ts writes this into the page, where it runs while the app's own script is on its way.
if (globalThis.indexedDB) globalThis.entriesAhead = readEntries();
globalThis.entriesAhead?.catch(() => {});
