import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { PersonMark } from './kit';
import { useListStyles } from './listStyles';

type Props = { name?: string; detail?: string; online?: boolean; children?: ReactNode };

/** Somebody in a list, with what can be done at the right. */
export function MemberRow({ name, detail, online, children }: Props) {
  const styles = useListStyles();
  return (
    <View style={styles.row}>
      <PersonMark name={name} online={online} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.personName}>
          {name}
        </Text>
        {detail && detail !== name && (
          <Text numberOfLines={1} style={styles.preview}>
            {detail}
          </Text>
        )}
      </View>
      {children}
    </View>
  );
}
