import { Avatar as Badge } from '@/ui/Avatar';

import { avatarHue, displayName } from './format';

type Props = { email: string; name?: string; size?: number };

export function Avatar({ email, name, size }: Props) {
  const shown = displayName(email, name);
  return <Badge letters={shown.charAt(0).toUpperCase() || '?'} background={avatarHue(email || shown)} size={size} />;
}
