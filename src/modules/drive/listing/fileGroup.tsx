import type { DriveNode, DriveView } from '@/shared/drive';

import { toneAt } from '../folderTones';
import { isFolder } from '../format';
import type { NodeActions } from '../useNodeActions';
import { FolderTile } from './FolderTile';
import { NodeRow } from './NodeRow';
import { type PageRow, row } from './PageRow';
import { PreviewCard } from './PreviewCard';
import { RichCard } from './RichCard';

export type Layout = 'grid' | 'list';

export type Group = {
  view: DriveView;
  layout: Layout;
  selectedId?: string;
  userId?: string;
  act: NodeActions;
  /** Whether cards offer the most common actions. */
  rich?: boolean;
};

const trashOf = ({ view, act }: Group, node: DriveNode) =>
  view === 'trash' ? { onRestore: () => act.restore(node), onDelete: () => act.deleteForever(node) } : undefined;

/** A table in one frame, with a row for each file. */
const nodeTable = (nodes: DriveNode[], props: Group): PageRow[] =>
  nodes.map((node, index) =>
    row(
      node.id,
      <NodeRow
        node={node}
        tone={toneAt(index)}
        selected={node.id === props.selectedId}
        userId={props.userId}
        first={index === 0}
        last={index === nodes.length - 1}
        onOpen={() => props.act.open(node)}
        onStar={() => props.act.star(node)}
        trash={trashOf(props, node)}
      />,
      index === 0 ? undefined : 0,
    ),
  );

function gridItem(node: DriveNode, index: number, props: Group) {
  const about = { node, selected: node.id === props.selectedId, onOpen: () => props.act.open(node) };
  const trash = trashOf(props, node);
  if (isFolder(node)) return <FolderTile {...about} tone={toneAt(index)} trash={trash} />;
  if (!props.rich) return <PreviewCard {...about} trash={trash} />;
  return (
    <RichCard
      {...about}
      userId={props.userId}
      onStar={() => props.act.star(node)}
      onShare={() => props.act.share(node)}
      onDownload={() => props.act.download(node)}
    />
  );
}

/** Files and folders in the layout that the person has chosen. */
export const fileGroup = (nodes: DriveNode[], props: Group): PageRow[] =>
  props.layout === 'list'
    ? nodeTable(nodes, props)
    : nodes.map((node, index) => row(node.id, gridItem(node, index, props)));
