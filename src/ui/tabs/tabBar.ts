import type { ScrollViewProps } from 'react-native';

/*
 * What the screens of the tabs ask of the tab bar. The app draws its own, which covers nothing;
 * a system's bar would lie over the screens and answer otherwise.
 */

export const tabScrollProps: Pick<ScrollViewProps, 'contentInsetAdjustmentBehavior'> = {};
