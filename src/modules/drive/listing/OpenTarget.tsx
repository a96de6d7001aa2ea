import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { DriveNode } from '@/shared/drive';
import { Tappable } from '@/ui/Tappable';

import { isFolder } from '../format';

type Props = { node: DriveNode; facts: string; onOpen: () => void; style: StyleProp<ViewStyle>; children: ReactNode };

/** The part of a tile, card or row that opens its file or folder. */
export const OpenTarget = ({ node, facts, onOpen, style, children }: Props) => (
  <Tappable
    label={`${node.name}, ${facts}`}
    description={[isFolder(node) && 'Folder']}
    testID={`drive-open-${node.id}`}
    onPress={onOpen}
    style={({ pressed }) => [style, pressed && { opacity: 0.6 }]}
  >
    {children}
  </Tappable>
);
