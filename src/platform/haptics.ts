import {
  impactAsync,
  ImpactFeedbackStyle,
  notificationAsync,
  NotificationFeedbackType,
  selectionAsync,
} from 'expo-haptics';
import type { Haptics } from './haptics.types';

export const haptics = {
  tap: () => impactAsync(ImpactFeedbackStyle.Light),
  select: () => selectionAsync(),
  success: () => notificationAsync(NotificationFeedbackType.Success),
  failure: () => notificationAsync(NotificationFeedbackType.Error),
  warning: () => notificationAsync(NotificationFeedbackType.Warning),
} satisfies Haptics;
