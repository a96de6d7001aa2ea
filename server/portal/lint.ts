import type { PortalSpecDetail } from '@/shared';
import { countEach } from '@/shared/basics/lists';

import { type Api, type Operation, openNames } from './api';

type Finding = PortalSpecDetail['lint'][number];
type Rule = { level: 'error' | 'warning'; find: (operation: Operation, isRepeated: boolean) => string | false };

const undescribed = ({ path, parameters }: Operation) =>
  openNames(path).filter((name) => !parameters.some((one) => one.place === 'path' && one.name === name));

const RULES: Rule[] = [
  {
    level: 'error',
    find: ({ operationId }, isRepeated) => isRepeated && `Another operation is called ${operationId}, too.`,
  },
  {
    level: 'error',
    find: (operation) => {
      const names = undescribed(operation);
      return names.length > 0 && `Its path names ${names.join(', ')}, which it does not describe.`;
    },
  },
  { level: 'error', find: ({ answers }) => !answers && 'It describes no response.' },
  { level: 'warning', find: ({ operationId }) => !operationId && 'It has no operationId.' },
  { level: 'warning', find: ({ summary }) => !summary && 'It has no summary.' },
];

/** What readers of an API description would stumble over, operation by operation. */
export function lint({ operations }: Api): Finding[] {
  const uses = countEach(operations.map(({ operationId }) => operationId));
  return operations.flatMap((operation) => {
    const { method, path, operationId } = operation;
    const isRepeated = operationId !== '' && (uses.get(operationId) ?? 0) > 1;
    const about = { method, path, ...(operationId && { operationId }) };
    return RULES.flatMap(({ level, find }) => {
      const message = find(operation, isRepeated);
      return message ? [{ level, ...about, message }] : [];
    });
  });
}
