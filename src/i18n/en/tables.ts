import { account } from './account';
import { common } from './common';
import * as qel from './qel';

/** The reference: every other language has these keys, and its missing texts show these. */
export const en = { common, account, qel } as const;
