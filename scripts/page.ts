// The bundler would load at the start what any two modules share. The page only says where it is, and platform/sharedCode loads it.
import { readFileSync, writeFileSync } from 'node:fs';

const page = 'dist/index.html';
const start = readFileSync(page, 'utf8');
writeFileSync(
  page,
  start.replace(/<script src="([^"]*\/__common-[^"]*)" defer><\/script>/, '<meta name="shared-code" content="$1">'),
);
