import { useCalPalette } from '@/theme/appearance.store';
import { Button, type ButtonProps } from '@/ui/Button';
import { useBrandColor } from '@/ui/page/useBrandColor';

/** The main button of the sheets over an editor, in the organisation's colour. */
export function BrandButton(props: ButtonProps) {
  const { dark, onAccent } = useCalPalette();
  return <Button color={useBrandColor()} labelColor={dark ? onAccent : undefined} {...props} />;
}
