import { secureStore } from './secureStore';

/** A phone has no tabs: there it lasts like any other secret. */
export const tabStore = secureStore;
