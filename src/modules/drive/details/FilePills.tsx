import { StyleSheet, View } from 'react-native';

import type { DriveNode } from '@/shared/drive';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';
import { Pill } from '@/ui/Pill';
import { Tappable } from '@/ui/Tappable';

import { isFolder } from '../format';

/** What is to say of a file in a word; its star can be tapped. */
export function FilePills({ node, onStar }: { node: DriveNode; onStar?: () => void }) {
  const { link, text2, tones } = useCalPalette();
  if (isFolder(node) && !onStar) return null;
  return (
    <View style={styles.pills}>
      {!isFolder(node) && <Pill text="Virus-scanned" color={tones.good.fg} background={tones.good.bg} />}
      {onStar && (
        <Tappable label={node.starred ? 'Unstar' : 'Star'} onPress={onStar} style={styles.star}>
          <Pill text={node.starred ? 'Starred' : 'Not starred'} color={node.starred ? link : text2} />
        </Tappable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  pills: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 44, marginVertical: -spacing.sm },
  star: { justifyContent: 'center', alignSelf: 'stretch' },
});
