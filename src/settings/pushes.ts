import { values } from './values';

/** Names the app to the push service. Empty: the service finds it in the native project. */
export const PUSH_PROJECT_ID = values.PUSH_PROJECT_ID ?? '';
