import type { ScrollViewProps } from 'react-native';

/*
 * What the screens of the tabs ask of the tab bar. The app draws its own, which covers nothing;
 * a system's bar would lie over the screens and answer otherwise.
 */

export const tabScreen = <Screen>(
  screen: Screen,
  _options: { lazy: boolean; turn?: number },
): Screen => screen;

/** How much of a tab's foot the bar covers. */
export const useTabBarInset = (): number => 0;

export const tabScrollProps: Pick<ScrollViewProps, 'contentInsetAdjustmentBehavior'> = {};
