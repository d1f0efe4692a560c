import type { HoldBrowserBack } from './browserTouch.types';

/** On the phone a gesture that has begun takes its touch from everything else. */
export const holdBrowserBack: HoldBrowserBack = () => () => {};
