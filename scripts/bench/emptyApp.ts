import { execSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';

import fastify from 'fastify';

import { serveBuild } from '../../server/app';

export const GREETING = 'Hello';

const FILES = {
  'package.json': '{ "name": "empty-app", "version": "1.0.0", "main": "index.js" }',
  'app.json': '{ "expo": { "name": "Empty app", "slug": "empty-app", "platforms": ["web"] } }',
  'metro.config.js': `const { getDefaultConfig } = require('expo/metro-config');
    module.exports = { ...getDefaultConfig(__dirname), watchFolders: ['${resolve('node_modules')}'] };`,
  'index.js': `import { registerRootComponent } from 'expo';
    import { Text } from 'react-native';
    registerRootComponent(() => <Text>${GREETING}</Text>);`,
};

/** Builds the smallest app that the toolkit can show. It is built again only when a dependency changes. */
function build() {
  const version = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex').slice(0, 12);
  const folder = resolve('reports/empty-app', version);
  if (!existsSync(`${folder}/dist`)) {
    mkdirSync(folder, { recursive: true });
    for (const [name, text] of Object.entries(FILES)) writeFileSync(`${folder}/${name}`, text);
    const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' };
    execSync('expo export --platform web', { cwd: folder, env, stdio: 'pipe' });
  }
  return `${folder}/dist`;
}

export async function serveEmptyApp() {
  const app = fastify();
  await serveBuild(app, build());
  return { origin: await app.listen({ port: 0 }), stop: () => app.close() };
}
