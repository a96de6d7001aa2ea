import { useQuery } from '@tanstack/react-query';
import { Image } from 'react-native';

import { fetchFile } from '@/session/files';

import { queryClient } from './queryClient';
import type * as Phone from './ServerImage';

/** Pictures of a page carry no token, so their content is fetched and shown from here. */
export const ServerImage: typeof Phone.ServerImage = ({ address, label, style, fallback = null }) => {
  const ask = () => fetchFile(address, label);
  const { data } = useQuery({ queryKey: ['image', address], queryFn: ask, staleTime: Infinity }, queryClient);
  return data ? <Image source={{ uri: data.uri }} accessibilityLabel={label} style={style} /> : fallback;
};
