import type { RichNode } from '@/shared';

const isList = ({ type }: RichNode) => /^(bullet|ordered)List$/.test(type);

function lifted(node: RichNode): RichNode[] {
  if (!node.content) return [node];
  const content = node.content.flatMap(lifted);
  const [first, ...others] = content;
  if (!isList(node) || !first?.content?.every(isList)) return [{ ...node, content }];
  return [...first.content, ...(others.length > 0 ? [{ ...node, content: others }] : [])];
}

/** Lists that begin at a deeper level, such as below a clause, stand by themselves and not behind the signs of empty items. */
export const withoutHollowLists = <Doc extends RichNode>(doc: Doc): Doc => ({
  ...doc,
  content: doc.content?.flatMap(lifted),
});
