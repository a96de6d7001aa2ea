import { GOLD, HUES } from '@/theme/palettes';

const FOLDER_TONES = [HUES.blue, GOLD, HUES.green, '#A78BFA', HUES.red] as const;

/** The colour of a folder by its place in a list. */
export const toneAt = (index: number) => FOLDER_TONES[index % FOLDER_TONES.length] ?? FOLDER_TONES[0];

/** A pale wash of a colour. */
export const tintOf = (tone: string) => `${tone}22`;
