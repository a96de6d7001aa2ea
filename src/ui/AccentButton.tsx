import { useCalPalette } from '@/theme/appearance.store';

import { Button, type ButtonProps } from './Button';

/** The golden button of the feature screens, in both appearances. */
export function AccentButton(props: ButtonProps) {
  const { accent, onAccent, link } = useCalPalette();
  return <Button color={props.variant === 'ghost' ? link : accent} labelColor={onAccent} {...props} />;
}
