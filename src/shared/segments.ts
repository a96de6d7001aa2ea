/** A stored filter of an audience. One that nobody can read filters nothing. */
export function readSegment(segmentJson: string): { tags: string[]; hasFilter: boolean } {
  try {
    const { tags, status } = JSON.parse(segmentJson || '{}');
    const wanted = Array.isArray(tags) ? tags.map(String) : [];
    return { tags: wanted, hasFilter: wanted.length > 0 || status !== undefined };
  } catch {
    return { tags: [], hasFilter: false };
  }
}

export const EVERYONE = '{}';
export const withTags = (tags: string[]) => JSON.stringify({ tags });
