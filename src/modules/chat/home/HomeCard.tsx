import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';

type Props = { title: string; tag?: ReactNode; children: ReactNode };

/** One of the cards of the chat's home, under a small heading. */
export const HomeCard = ({ title, tag, children }: Props) => (
  <Panel>
    <View style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' }}>
      <Kicker text={title} />
      {tag}
    </View>
    {children}
  </Panel>
);
