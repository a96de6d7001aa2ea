import { useCalPalette } from '@/theme/appearance.store';

import { Button, type ButtonProps } from './Button';

/** A button in a thin frame, for one of several things to do. */
export function QuietButton({ danger, ...props }: ButtonProps & { danger?: boolean }) {
  const palette = useCalPalette();
  return (
    <Button
      variant="ghost"
      compact
      color={danger ? palette.tones.bad.fg : palette.text}
      borderColor={danger ? palette.danger : palette.line2}
      {...props}
    />
  );
}
