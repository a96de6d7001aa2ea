import { createHash } from 'node:crypto';
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

import { buildSync } from 'esbuild';

const folder = fileURLToPath(new URL('../src/modules/productivity/docEditor/', import.meta.url));

/** Makes one text of the scripts and libraries of the document editor's page, so that the page comes with the app. */
export function buildEditorScript() {
  const { outputFiles } = buildSync({
    entryPoints: [`${folder}page/main.ts`],
    bundle: true,
    minify: true,
    format: 'iife',
    target: ['chrome87', 'safari15'],
    legalComments: 'none',
    write: false,
  });
  // Within a page, these would end the script or begin a comment.
  const script = outputFiles[0].text.replaceAll('</script', '<\\/script').replaceAll('<!--', '<\\!--');
  const digest = `sha256-${createHash('sha256').update(script).digest('base64')}`;
  writeFileSync(
    `${folder}editorScript.js`,
    `export const DIGEST = '${digest}';\nexport const SCRIPT = ${JSON.stringify(script)};\n`,
  );
}
