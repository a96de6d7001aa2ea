import { readdirSync, readFileSync } from 'node:fs';

const { packages } = JSON.parse(readFileSync('package-lock.json', 'utf8')) as {
  packages: Record<string, { dev?: boolean }>;
};

/** A library that is not in the build: the server hands out its script. */
const HANDED_OUT = 'node_modules/livekit-client';

/** A package's folder may be missing, such as one for other systems. */
function filesOf(folder: string) {
  try {
    return readdirSync(folder);
  } catch {
    return [];
  }
}

/** The notices of all libraries that the app is made of, which their licences want to travel with it. */
export function notices(): string {
  const namesByText = new Map<string, string[]>();
  for (const [folder, { dev }] of Object.entries(packages)) {
    if (!folder || (dev && folder !== HANDED_OUT)) continue;
    const files = filesOf(folder).filter((name) => /^(licen[cs]e|notice|copying)/i.test(name));
    const text = files.map((name) => readFileSync(`${folder}/${name}`, 'utf8').trim()).join('\n\n');
    const names = namesByText.get(text) ?? [];
    namesByText.set(text, [...names, folder.replace(/^.*node_modules\//, '')]);
  }
  namesByText.delete('');
  return [...namesByText]
    .map(([text, names]) => `${[...new Set(names)].join(', ')}\n\n${text}\n`)
    .join(`\n${'─'.repeat(80)}\n\n`);
}
