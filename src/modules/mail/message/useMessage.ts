import { useLayoutEffect, useState } from 'react';

import type { MailItem } from '@/shared/mail';

import { useMailStore } from '../mail.store';

/** The message of a screen. It stays until the screen has closed, also when the message moves and leaves the store. */
export function useMessage(id: string): MailItem | undefined {
  const loadDetail = useMailStore((s) => s.loadDetail);
  const known = useMailStore((s) => s.details[id]);
  const [shown, setShown] = useState(known);
  if (known && known !== shown) setShown(known);
  // Loads before the first paint, which would say that there is no message.
  useLayoutEffect(() => void loadDetail(id), [id, loadDetail]);
  return shown?.id === id ? shown : undefined;
}
