import { setImmediate } from 'node:timers/promises';

/** Whose work it is. Strangers stand together under no organisation, each with their address. */
export type Asker = { orgId: string; id: string };

type Begin = () => void;
/** What waits: a line for each person within a line for each organisation. The first one comes next. */
const lines = new Map<string, Map<string, Begin[]>>();
let isBusy = false;

/** Puts a line behind all who have come meanwhile, or takes it away when nothing is left in it. */
function moveBack<Line>(among: Map<string, Line>, name: string, line: Line, left: number) {
  among.delete(name);
  if (left > 0) among.set(name, line);
}

async function serve() {
  isBusy = true;
  for (const [orgId, people] of lines) {
    const [[id, theirs] = ['', []]] = people;
    theirs.shift()?.();
    await setImmediate(); // By then this piece is done, and the server has heard who else has come.
    moveBack(people, id, theirs, theirs.length);
    moveBack(lines, orgId, people, people.size);
  }
  isBusy = false;
}

/**
 * Waits for somebody's turn to have the server's one thread, until they next wait for anything else. After each, everybody
 * else goes first, by organisation and then by person: however much one asks for, others wait for a single piece of it.
 */
export const turn = ({ orgId, id }: Asker) =>
  new Promise<void>((begin) => {
    const people = lines.get(orgId) ?? new Map<string, Begin[]>();
    const theirs = people.get(id) ?? [];
    theirs.push(begin);
    lines.set(orgId, people.set(id, theirs));
    if (!isBusy) void serve();
  });
