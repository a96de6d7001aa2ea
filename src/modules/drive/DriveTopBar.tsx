import type { ReactNode } from 'react';

import { TopBar } from '@/ui/TopBar';

export const DriveTopBar = ({ page, children }: { page: string; children?: ReactNode }) => (
  <TopBar title="Drive" subtitle={page} menuLabel="Drive menu">
    {children}
  </TopBar>
);
