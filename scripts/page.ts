// The last touches to the browser client: what its page loads at the start, and how.
import { readFileSync, writeFileSync } from 'node:fs';

const page = 'dist/index.html';
const start = readFileSync(page, 'utf8');

// The bundler would load at the start what any two modules share. The page only says where it is, and platform/sharedCode loads it.
writeFileSync(
  page,
  start.replace(/<script src="([^"]*\/__common-[^"]*)" defer><\/script>/, '<meta name="shared-code" content="$1">'),
);

// Without this first line, browsers compile much of the app only when it is called for, at every start anew.
const [, app] = start.match(/<script src="([^"]*\/index-[^"]*)"/) ?? [];
if (!app) throw new Error('The page loads no app.');
writeFileSync(`dist${app}`, `//# allFunctionsCalledOnLoad\n${readFileSync(`dist${app}`, 'utf8')}`);
