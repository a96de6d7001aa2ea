import { useState } from 'react';
import { Modal, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useFocusBack } from '@/platform/keys/keysGoOn';
import { VideoFrame } from '@/platform/pages/VideoFrame';
import { useSides } from '@/platform/sides';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Tappable } from '@/ui/Tappable';
import { useSystemBack } from '@/ui/ways/useSystemBack';

type Props = { title: string; uri: string; onClose: () => void };

export function RecordingPlayer({ title, uri, onClose }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const { left, right } = useSides();
  const [isUnknown, setUnknown] = useState(false);
  useSystemBack(true, onClose);
  useFocusBack();
  return (
    <Modal
      accessibilityLabel={title}
      animationType="slide"
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={onClose}
    >
      <View style={[styles.sheet, { paddingTop: top, paddingBottom: bottom, paddingLeft: left, paddingRight: right }]}>
        <View style={styles.head}>
          <Heading text={title} numberOfLines={1} style={styles.title} />
          <Tappable label="Close player" onPress={onClose} style={styles.close}>
            <Text style={styles.closeText}>Close</Text>
          </Tappable>
        </View>
        {isUnknown ? (
          <Text role="alert" style={styles.unknown}>
            This device cannot play this recording. Try a browser on a computer.
          </Text>
        ) : (
          <VideoFrame title={title} uri={uri} onFail={() => setUnknown(true)} />
        )}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  sheet: { flex: 1, backgroundColor: '#000000' },
  head: { flexDirection: 'row', alignItems: 'center', paddingLeft: spacing.lg },
  title: { flex: 1, ...typography.body, fontWeight: '700', color: '#ffffff' },
  close: { justifyContent: 'center', minHeight: 48, paddingHorizontal: spacing.lg },
  unknown: { ...typography.body, padding: spacing.lg, color: '#ffffff' },
  closeText: { ...typography.name, color: GOLD },
});
