import type { SharedValue } from 'react-native-reanimated';

/** How much of the window's foot the keyboard covers, frame by frame, in points. */
export type UseKeyboardHeight = () => SharedValue<number>;
