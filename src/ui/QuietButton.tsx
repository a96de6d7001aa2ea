import { useCalPalette } from '@/theme/appearance.store';

import { Button, type ButtonProps } from './Button';

/** One of several things to do, in a thin frame. */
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
