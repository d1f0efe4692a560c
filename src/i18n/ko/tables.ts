import type { LanguageTables } from '../languageTables';
import { account } from './account';
import { common } from './common';
import * as qel from './qel';

export const tables: LanguageTables = { common, account, qel };
