import { Avatar as Badge } from '@/ui/Avatar';

import { avatarHue, displayName } from './format';

type Props = { email: string; name?: string; size?: number };

export function Avatar({ email, name, size }: Props) {
  const shown = displayName(email, name);
  const [first = '?'] = shown; // Taken by characters, since a name may begin with an emoji.
  return <Badge letters={first.toUpperCase()} background={avatarHue(email || shown)} size={size} />;
}
