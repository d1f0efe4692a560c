import type { HintElement } from './hintElement.types';

/** The phone has taken it from the prop. */
export const hintElement: HintElement = () => {};
