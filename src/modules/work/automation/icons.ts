import Bell from 'lucide-react-native/icons/bell';
import Clock from 'lucide-react-native/icons/clock';
import Flag from 'lucide-react-native/icons/flag';
import GitBranch from 'lucide-react-native/icons/git-branch';
import Link2 from 'lucide-react-native/icons/link-2';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Pencil from 'lucide-react-native/icons/pencil';
import Plus from 'lucide-react-native/icons/plus';
import UserRound from 'lucide-react-native/icons/user-round';

import type { ActionType } from '@/shared/automation';
import type { IconShape } from '@/ui/Icon';

/** Icons by the keys of the chips. */
export const WHEN_ICONS: Record<string, IconShape> = {
  item_created: Plus,
  item_updated: Pencil,
  item_status_changed: GitBranch,
  item_assigned: UserRound,
  overdue: Clock,
  due_today: Clock,
};

export const ACTION_ICONS: Record<ActionType, IconShape> = {
  set_status: GitBranch,
  set_priority: Flag,
  assign: UserRound,
  add_comment: MessageSquare,
  notify: Bell,
  webhook: Link2,
};
