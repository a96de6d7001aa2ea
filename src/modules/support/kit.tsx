/*
 * Wraps the shared page, chip and avatar with the help desk's own settings, so its screens pass
 * just what differs.
 */
import type { ComponentProps } from 'react';

import { ON_GOLD } from '@/theme/palettes';
import { Avatar as PlainAvatar } from '@/ui/Avatar';
import { Chip } from '@/ui/Chip';
import { Page } from '@/ui/page/Page';

import { avatarColor, initials } from './format';

/**
 * module and lead are left out because HelpDeskPage sets them, and title arrives as page.
 */
type PageProps = Omit<ComponentProps<typeof Page>, 'module' | 'title' | 'lead'> & { page: string; showBack?: boolean };

/** The frame of the help desk's screens. */
export const HelpDeskPage = ({ page, showBack, ...frame }: PageProps) => (
  <Page module="Help Desk" title={page} menuLabel="Help Desk menu" lead={showBack ? 'both' : 'menu'} {...frame} />
);

export const FilterChip = (props: ComponentProps<typeof Chip>) => <Chip framed {...props} />;

/** Somebody with or without a name, in the colour of their address. */
export function Avatar({ name, email, size = 28 }: { name?: string; email?: string; size?: number }) {
  // The address goes before the name, so the colour stays when a name is changed, and lower case
  // makes two spellings of one address the same seed. || passes over empty strings too, down to
  // '?'.
  const background = avatarColor((email || name || '?').toLowerCase());
  return <PlainAvatar letters={initials(name, email)} background={background} color={ON_GOLD} size={size} />;
}
