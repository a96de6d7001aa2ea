import { AccessibilityInfo } from 'react-native';

/** Reads something aloud that others see without a word, such as how much a search has found. */
export const sayAloud = (text: string): void => AccessibilityInfo.announceForAccessibility(text);
