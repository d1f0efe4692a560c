import type { AccountMode as SentMode } from '@contract/venue';
import { isText } from '@/lib/checks';
import { accept } from '../../answers';

/**
 * How the venue keeps a user's money. Standard: a balance for each dex, and spot apart from them.
 * Unified: the spot USDC is the one balance. New: in a way that is newer than this app.
 */
export type KnownAccountMode = 'standard' | 'unified' | 'portfolio' | 'new';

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

export const parseUserAbstraction = (answer: unknown): KnownAccountMode =>
  isText(answer) && !isSentMode(answer) ? 'new' : MODES[parseUserAbstractionRaw(answer)];

/** No figure of such an account is reckoned here: the venue judges what it can pay. */
export const hasNoFigures = (mode: AccountMode): boolean => mode === 'portfolio' || mode === 'new';

/** Only a standard account keeps perpetual and spot balances apart. */
export const keepsSpotApart = (mode: AccountMode | null): boolean => mode === 'standard';

/** A new kind of account may keep them apart as well: nobody's money is locked in by that. */
export const spotPerpTransferOffered = (mode: AccountMode | null): boolean =>
  keepsSpotApart(mode) || mode === 'new';

/** Only a standard account has a balance for each dex. Null: the mode could not be read. */
export const marginRoutingAllowed = (mode: AccountMode | null): boolean => mode === 'standard';
