import { useQuery } from '@tanstack/react-query';
import { Image, type ImageStyle, type StyleProp } from 'react-native';

import { fetchFile } from '@/session/files';

import { queryClient } from './loading/queryClient';

type Props = { address: string; label: string; style?: StyleProp<ImageStyle> };

/** A picture that the server shows only to signed-in people. It is loaded into the app, and needs no session after that. */
export function ServerImage({ address, label, style }: Props) {
  const ask = () => fetchFile(address, label);
  const once = { staleTime: Infinity, gcTime: Infinity };
  const { data } = useQuery({ queryKey: ['image', address], queryFn: ask, ...once }, queryClient);
  return data && <Image source={{ uri: data.uri }} accessibilityLabel={label} style={style} />;
}
