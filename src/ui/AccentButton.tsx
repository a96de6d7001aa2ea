import { useCalPalette } from '@/theme/appearance.store';

import { Button, type ButtonProps } from './Button';

/** The golden button of the feature screens, in both appearances. A disabled one is grey, not pale gold. */
export function AccentButton(props: ButtonProps) {
  const { accent, onAccent, link, line2, muted } = useCalPalette();
  if (props.variant === 'ghost') return <Button color={link} {...props} />;
  const isOff = (props.disabled || props.busy) && !props.loading;
  return <Button bold color={isOff ? line2 : accent} labelColor={isOff ? muted : onAccent} fades={!isOff} {...props} />;
}
