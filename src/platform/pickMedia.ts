import { launchImageLibraryAsync } from 'expo-image-picker';

import type { UploadFile } from './pickFiles';

/** Lets the person choose photos, and videos where they are wanted. Choosing none gives an empty list. */
export async function pickMedia({ videos = false, most = 1 } = {}): Promise<UploadFile[]> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: videos ? ['images', 'videos'] : ['images'],
    allowsMultipleSelection: most > 1,
    selectionLimit: most,
  });
  return (assets ?? []).map(({ uri, fileName, mimeType }) => {
    const type = mimeType ?? 'image/jpeg';
    return { uri, type, name: fileName ?? `photo.${type.split('/')[1]}` };
  });
}
