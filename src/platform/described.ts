/** What a screen reader says after the label of a control. */
export const described = (description: string): object => ({ accessibilityValue: { text: description || undefined } });
