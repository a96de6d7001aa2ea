import type { ReactNode } from 'react';

import { TopBar } from '@/ui/page/TopBar';

export const DriveTopBar = ({ page, children }: { page: string; children?: ReactNode }) => (
  <TopBar module="Drive" title={page} menuLabel="Drive menu" right={children} />
);
