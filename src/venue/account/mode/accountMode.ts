import type { AccountMode as SentMode } from '@contract/venue';
import { isText } from '@/lib/checks';
import { accept } from '../../answers';

/**
 * How the venue keeps a user's money. Standard: a balance for each dex, and spot apart from them.
 * Unified: the spot USDC is the one balance.
 */
export type KnownAccountMode = 'standard' | 'unified' | 'portfolio';

/** Unknown: not read yet. */
export type AccountMode = KnownAccountMode | 'unknown';

const MODES: Record<SentMode, KnownAccountMode> = {
  default: 'standard',
  disabled: 'standard',
  unifiedAccount: 'unified',
  portfolioMargin: 'portfolio',
};

const isSentMode = (answer: unknown): answer is SentMode =>
  typeof answer === 'string' && Object.hasOwn(MODES, answer);

/** The venue's own word: it tells an account that never chose ("default") from one that did. */
export const parseUserAbstractionRaw = (answer: unknown): SentMode =>
  accept(answer, isSentMode, 'userAbstraction');

/** Of a kind of account that is newer than this app. */
export const isNewMode = (answer: unknown): boolean => isText(answer) && !isSentMode(answer);

/**
 * A kind of account that is newer than this app trades as a portfolio account does: the venue judges
 * each order, and no figure is reckoned here.
 */
export const parseUserAbstraction = (answer: unknown): KnownAccountMode =>
  isNewMode(answer) ? 'portfolio' : MODES[parseUserAbstractionRaw(answer)];

/** Only a standard account keeps perpetual and spot balances apart. */
export const spotPerpTransferOffered = (mode: AccountMode | null): boolean => mode === 'standard';

/** Only a standard account has a balance for each dex. Null: the mode could not be read. */
export const marginRoutingAllowed = (mode: AccountMode | null): boolean => mode === 'standard';
