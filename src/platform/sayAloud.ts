import { AccessibilityInfo } from 'react-native';

/** Tells those who hear the screen what others see without a word, such as how much a search has found. */
export const sayAloud = (text: string): void => AccessibilityInfo.announceForAccessibility(text);
