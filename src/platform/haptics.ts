import { impactAsync, ImpactFeedbackStyle, selectionAsync } from 'expo-haptics';
import type { Haptics } from './haptics.types';

export const haptics = {
  tap: () => impactAsync(ImpactFeedbackStyle.Light),
  select: () => selectionAsync(),
} satisfies Haptics;
