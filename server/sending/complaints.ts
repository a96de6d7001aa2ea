import { DEFAULT_COMPLAINT_CEILING_BPS } from '@/shared';

/** From how many mails on complaints count: with fewer, a single one would stop everything. */
const LEAST_MAIL = 1000;

/** How many of the messages that arrived brought a complaint, and whether that are so many that sending has to pause. */
export function complaintRate(delivered: number, complaints: number) {
  const complaintBps = delivered > 0 ? (complaints / delivered) * 10_000 : null;
  const isTooHigh = delivered >= LEAST_MAIL && (complaintBps ?? 0) >= DEFAULT_COMPLAINT_CEILING_BPS;
  return { figures: { delivered, complaints, complaintBps, ceilingBps: DEFAULT_COMPLAINT_CEILING_BPS }, isTooHigh };
}
