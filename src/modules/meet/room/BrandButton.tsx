import { useCalPalette } from '@/theme/appearance.store';
import { Button, type ButtonProps } from '@/ui/Button';
import { useBrandColor } from '@/ui/page/useBrandColor';

/** A button in the organisation's colour. */
export function BrandButton(props: ButtonProps) {
  const brandColor = useBrandColor();
  const { dark, onAccent } = useCalPalette();
  return <Button color={brandColor} labelColor={dark ? onAccent : undefined} {...props} />;
}
