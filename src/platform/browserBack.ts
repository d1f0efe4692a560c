import type { OnBrowserBack } from './browserBack.types';

/** The phone has a back key, which closes what stands above a page first. */
export const onBrowserBack: OnBrowserBack = () => () => {};
