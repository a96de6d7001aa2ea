// scripts/editorScript.js makes this file of the scripts in page/ whenever the bundler starts.

/** The script of the editor's page, with its libraries. */
export const SCRIPT: string;
/** By which a browser knows it. */
export const DIGEST: string;
