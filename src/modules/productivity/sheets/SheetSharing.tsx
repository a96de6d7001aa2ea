import { StyleSheet, View } from 'react-native';

import { capitalized } from '@/shared/basics/capitals';
import { FILE_PERMISSIONS } from '@/shared/suiteFiles';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { Sheet } from '@/ui/dialogs/Sheet';
import { PlainField } from '@/ui/forms/PlainField';
import { usePrimaryColor } from '@/ui/page/useBrandColor';
import { SideBySide } from '@/ui/SideBySide';

import { BrandButton } from '../BrandButton';
import type { Sharing } from '../useSharing';

type Props = { title: string; sharing: Sharing; onClose: () => void };

export function SheetSharing({ title, sharing, onClose }: Props) {
  const { dark } = useCalPalette();
  const color = usePrimaryColor();
  const { entry, setEntry, permission, setPermission, share, isSharing } = sharing;
  return (
    <Sheet tall title={`Share “${title}”`} onClose={onClose}>
      <View style={styles.form}>
        <PlainField
          accessibilityLabel="Email or name"
          placeholder="Email or name"
          value={entry}
          onChangeText={setEntry}
          onSubmitEditing={share}
        />
        <SideBySide label="Access">
          {FILE_PERMISSIONS.map((one) => (
            <Chip
              key={one}
              label={capitalized(one)}
              selected={one === permission}
              color={dark ? undefined : color}
              onPress={() => setPermission(one)}
            />
          ))}
        </SideBySide>
        <BrandButton title="Share" loading={isSharing} onPress={share} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.lg, padding: spacing.lg },
});
