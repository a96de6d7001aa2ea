import { StackActions, useNavigation } from '@react-navigation/native';

import { apiClient } from '@/api/client';
import type { MailAttachment, MailFolder } from '@/shared/mail';
import { together, useAction } from '@/ui/loading/useAction';

import { useMailStore } from '../mail.store';
import { openAttachment } from './openAttachment';

/** Slow actions with a message. One that files it away leads back to the list. */
export function useMessageActions(id: string) {
  const navigation = useNavigation();
  const move = useMailStore((s) => s.move);
  const purge = useMailStore((s) => s.purge);
  const deliverAgain = useMailStore((s) => s.retry);

  /** Goes back, unless the person has left already. */
  const leave = () => navigation.isFocused() && navigation.goBack();
  const file = useAction((to: MailFolder) => move(id, to).then(leave), 'Could not move message.');
  const remove = useAction(() => purge(id).then(leave), 'Could not delete message.');
  const open = useAction((attachment: MailAttachment) => openAttachment(id, attachment), undefined, {
    alert: 'Download failed',
  });
  /** Opens the letter in place of its draft, which goes when the letter is sent. */
  const goOn = useAction(async () => {
    const draft = await apiClient.getMail(id);
    if (navigation.isFocused()) navigation.dispatch(StackActions.replace('MailCompose', { mode: 'new', draft }));
  }, 'Could not open message.');
  const retry = useAction(() => deliverAgain(id), 'Retry failed.');

  return {
    file: file.run,
    remove: remove.run,
    open: open.run,
    goOn: goOn.run,
    retry: retry.run,
    retrying: retry.running,
    busy: file.running || remove.running || open.running || goOn.running,
    error: together(file, remove, goOn, retry).error,
  };
}
