// scripts/editorScript.js makes this file of the scripts in page/ whenever the bundler starts.

/** The script of the editor's page, with its libraries. */
export const SCRIPT: string;
/** The digest by which the content security policy allows the script. */
export const DIGEST: string;
