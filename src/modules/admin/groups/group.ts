import type { CreateMailGroup } from '@/shared/requests';

export type NewGroup = Required<Omit<CreateMailGroup, 'description'>>;

export const NO_GROUP: NewGroup = { localPart: '', domainId: '', name: '', visibility: 'internal', memberUserIds: [] };

/** The request for a new group, or nothing while something is missing. */
export function readGroup(group: NewGroup): CreateMailGroup | null {
  const [localPart, name] = [group.localPart.trim().toLowerCase(), group.name.trim()];
  const isComplete = localPart && name && group.domainId && group.memberUserIds.length > 0;
  return isComplete ? { ...group, localPart, name } : null;
}
