import Star from 'lucide-react-native/icons/star';

import type { MailFolder, MailItem } from '@/shared/mail';
import { useCalPalette } from '@/theme/appearance.store';
import { IconButton } from '@/ui/IconButton';
import { TopBar } from '@/ui/page/TopBar';

import { useMailStore } from '../mail.store';
import { FOLDER_ACTIONS } from './folderActions';

type Props = { message: MailItem; disabled: boolean; onFile: (to: MailFolder) => void; onRemove: () => void };

/** The head of a message, with what can be done in the folder that it was opened from. */
export function MessageBar({ message, disabled, onFile, onRemove }: Props) {
  const palette = useCalPalette();
  const folder = useMailStore((s) => s.folder);
  const toggleStar = useMailStore((s) => s.toggleStar);
  const { starred } = message;
  return (
    <TopBar
      title=""
      right={
        <>
          <IconButton
            icon={Star}
            label={starred ? 'Unstar' : 'Star'}
            color={starred ? palette.accent : palette.text2}
            filled={starred}
            disabled={disabled}
            onPress={() => toggleStar(message)}
          />
          {FOLDER_ACTIONS[folder].map(({ label, icon, to }) => (
            <IconButton
              key={label}
              icon={icon}
              label={label}
              disabled={disabled}
              onPress={() => (to ? onFile(to) : onRemove())}
            />
          ))}
        </>
      }
    />
  );
}
