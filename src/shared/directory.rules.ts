import { z } from 'zod';

import { trimmed } from './fields.rules';

/** The query for members. With a module, it gives only those who may open it. */
export const memberQuerySchema = z.object({ module: trimmed(1, 64).optional() });
export type MemberCriteria = z.input<typeof memberQuerySchema>;
