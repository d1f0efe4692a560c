import type { Text, TextInput, View } from 'react-native';

/** Has a screen reader say this after the name of an element, as `accessibilityHint` does on the phone. */
export type HintElement = (
  element: View | Text | TextInput | null,
  hint: string | undefined,
) => void;
