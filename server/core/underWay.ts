import type { FastifyReply, FastifyRequest } from 'fastify';

import { refuse } from './refusals';
import { type Asker, turn } from './turns';

const MB = 1024 ** 2;
/** How much of what people send and are sent may stand in memory: for each person, and for each organisation. */
const [MOST, MOST_TOGETHER] = [100 * MB, 500 * MB];
/** What a request counts besides its content: programs send thousands of small ones. */
const LEAST = 0.2 * MB;

type Visit = Asker & { size: number; work?: Promise<unknown> };
/** The requests that have come in and whose answers have not been taken yet. */
const visits = new Map<FastifyRequest, Visit>();

function checkRoom({ orgId, id }: Asker, more = 0) {
  const colleagues = [...visits.values()].filter((one) => one.orgId === orgId);
  const sizeOf = (some: Visit[]) => some.reduce((sum, { size }) => sum + size, more);
  const isFull = sizeOf(colleagues.filter((one) => one.id === id)) > MOST;
  if (isFull || (orgId && sizeOf(colleagues) > MOST_TOGETHER))
    refuse(429, 'Much is on its way already. Wait a moment, then try again.');
}

/** Lets a request in, or refuses it while too much of the same person is under way. */
export function letIn(who: Asker, request: FastifyRequest, { raw }: FastifyReply, mostCounted: number) {
  const { headers } = request;
  const { socket } = request.raw;
  const length = 'transfer-encoding' in headers ? Infinity : Number(headers['content-length'] ?? 0);
  const visit: Visit = { ...who, size: LEAST + Math.min(length, mostCounted) };
  checkRoom(who, visit.size);
  visits.set(request, visit);
  const end = async () => {
    socket.off('close', end);
    await Promise.allSettled([visit.work]); // What somebody has broken off is still being worked at.
    visits.delete(request);
  };
  raw.once('close', end);
  // An answer that stands in line behind others on its connection never hears of the end (pipelining).
  socket.setMaxListeners(0).once('close', end);
}

/** Counts a request until the work at it is done. */
export function workAt<Answer>(request: FastifyRequest, work: Promise<Answer>) {
  const visit = visits.get(request);
  if (visit) visit.work = work;
  return work;
}

/** Counts an answer until it has been taken. */
export function countAnswer(request: FastifyRequest, size: number) {
  const visit = visits.get(request);
  if (visit) visit.size += size;
}

/** Waits until it is the turn of whoever has sent a request. */
export async function turnOf(request: FastifyRequest) {
  const visit = visits.get(request);
  if (!visit) return;
  await turn(visit);
  checkRoom(visit);
}
