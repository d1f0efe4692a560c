import { values } from './values';

/** True in builds that talk to the sandbox. Code for them alone stands behind the literal variable. */
export const IS_SANDBOX = values.SANDBOX === '1';
