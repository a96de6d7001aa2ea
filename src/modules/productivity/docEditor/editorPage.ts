import { DIGEST, SCRIPT } from './editorScript';

const style = (accent: string) => `
  :root { color-scheme: light; --accent: ${accent} }
  * { box-sizing: border-box }
  body { margin: 0; background: #fff; color: #0f172a; font: 15px/1.65 system-ui, sans-serif; -webkit-text-size-adjust: 100% }
  #status { padding: 24px; text-align: center; color: #64748b; font-size: 14px }
  #toolbar { position: sticky; top: 0; z-index: 1; display: flex; flex-wrap: wrap; gap: 6px; padding: 8px; background: #fff; border-bottom: 1px solid #e2e8f0 }
  #toolbar:empty, .readonly #toolbar { display: none }
  button { min-width: 36px; height: 34px; border: 1px solid #cbd5e1; border-radius: 8px; background: none; color: inherit; font: 600 14px system-ui }
  button[aria-pressed=true] { border-color: var(--accent); background: ${accent}22 }
  button:disabled { opacity: .4 }
  .ProseMirror { position: relative; min-height: calc(100vh - 52px); padding: 12px 16px; outline: 0; caret-color: var(--accent); white-space: pre-wrap; overflow-wrap: anywhere; overflow-x: auto }
  .empty > p:only-child::before { content: var(--placeholder); float: left; height: 0; color: #94a3b8; pointer-events: none }
  h1 { font-size: 1.5rem } h2 { font-size: 1.25rem } h3 { font-size: 1.1rem }
  h1, h2, h3 { line-height: 1.3 } .ProseMirror > :first-child { margin-top: 0 }
  p, h1, h2, h3, pre { unicode-bidi: plaintext }
  ul, ol { padding-left: 24px } li p { margin: 4px 0 }
  a { color: #9a5b00; text-decoration-color: var(--accent) }
  img { max-width: min(280px, 100%) }
  pre { padding: 10px; border-radius: 8px; background: #f1f5f9; white-space: pre-wrap }
  blockquote { margin-inline: 0; padding-left: 12px; border-left: 3px solid #cbd5e1 }
  table { width: 100%; border-collapse: collapse } td p, th p { margin: 0 }
  th, td { padding: 4px 8px; border: 1px solid #cbd5e1; vertical-align: top; text-align: start; overflow-wrap: normal } th { background: #f1f5f9 }
  .stranger { color: #64748b } .ProseMirror-selectednode { outline: 2px solid var(--accent) } .selectedCell { background: ${accent}22 }
  .ProseMirror-gapcursor { position: absolute; width: 20px; border-top: 1px solid }`;

/** The page loads nothing but pictures, and runs no script but its own. */
const POLICY = `default-src 'none'; script-src '${DIGEST}'; style-src 'unsafe-inline'; img-src https: data:`;

const textOf = (placeholder: string) => JSON.stringify(placeholder.replaceAll('<', '').replaceAll('"', "'"));

/** The page in which documents are edited (a shell around the editor's script). It is white, like paper. */
export const buildShellHtml = (accent: string, placeholder: string) => `<!doctype html><html lang="en"><head>
<meta charset="utf-8"><title>Document</title>
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<style>${style(accent)} :root { --placeholder: ${textOf(placeholder)} }</style></head>
<body><div id="status" role="status">Loading editor…</div><div id="toolbar" role="toolbar"></div><div id="editor"></div>
<script>${SCRIPT}</script></body></html>`;
