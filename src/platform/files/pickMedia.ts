import {
  UIImagePickerPreferredAssetRepresentationMode as Format,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';

import type { UploadFile } from './pickFiles';

/** Whether the person lets the app see their photos. */
export const mayPickMedia = async (): Promise<boolean> => (await requestMediaLibraryPermissionsAsync()).granted;

/**
 * Lets the person choose a photo, or a video where that is wanted. Choosing none gives an empty list.
 * A square photo is cut to size by the person, where the phone offers it.
 */
export async function pickMedia({ videos = false, square = false } = {}): Promise<UploadFile[]> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: videos ? ['images', 'videos'] : ['images'],
    quality: 0.85,
    preferredAssetRepresentationMode: Format.Compatible, // An iPhone's own format shows in few browsers.
    ...(square && { allowsEditing: true, aspect: [1, 1] }),
  });
  return (assets ?? []).map(({ uri, fileName, mimeType }) => {
    const type = mimeType ?? 'image/jpeg';
    return { uri, type, name: fileName ?? `media_${Date.now()}.${type.split('/')[1]?.replace('jpeg', 'jpg')}` };
  });
}
