import { useCalPalette } from '@/theme/appearance.store';
import { HUES } from '@/theme/palettes';
import { Icon, type IconShape } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

type Props = { label: string; on: boolean; icon: IconShape; onPress: () => void };

/** Switches the microphone or the camera. Off is red, so that nobody misses it. */
export function DeviceButton({ label, on, icon, onPress }: Props) {
  const { text, line2, panel } = useCalPalette();
  return (
    <Tappable
      label={label}
      aria-pressed={on}
      onPress={onPress}
      style={{
        alignItems: 'center',
        justifyContent: 'center',
        width: 52,
        height: 52,
        borderRadius: 26,
        borderWidth: 1,
        borderColor: on ? line2 : HUES.red,
        backgroundColor: on ? panel : HUES.red,
      }}
    >
      <Icon icon={icon} color={on ? text : '#ffffff'} size={22} />
    </Tappable>
  );
}
