// The last touches to the browser client: what its page loads at the start, and how.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

import { LOGO_MARK } from './mark';
import { notices } from './notices';

const page = 'dist/index.html';
const start = readFileSync(page, 'utf8');

writeFileSync(
  page,
  start
    // The bundler would load at the start what any two modules share. The page only says where it is, and platform/sharedCode loads it.
    .replace(/<script src="([^"]*\/__common-[^"]*)" defer><\/script>/, '<meta name="shared-code" content="$1">')
    // On a slow connection the mark is all there is for a while. The app draws over it.
    .replace('<main id="root">', `$&${LOGO_MARK}`),
);

// Without this first line, browsers compile much of the app only when it is called for, at every start anew.
const [, app] = start.match(/<script src="([^"]*\/index-[^"]*)"/) ?? [];
if (!app) throw new Error('The page loads no app.');
writeFileSync(`dist${app}`, `//# allFunctionsCalledOnLoad\n${readFileSync(`dist${app}`, 'utf8')}`);

writeFileSync('dist/notices.txt', notices());

// Compressed copies of the scripts, which the server sends to browsers that can read them.
const scripts = 'dist/_expo/static/js/web';
for (const name of readdirSync(scripts))
  writeFileSync(`${scripts}/${name}.gz`, gzipSync(readFileSync(`${scripts}/${name}`)));
