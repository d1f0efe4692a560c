import { dec, dSign, dStr, dSub, parseDec } from '@/lib/exactDecimal';
import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import type { AccountBalances } from '@/venue/account/balances/balances';
import type { SpotBalance } from '@/venue/account/balances/spotBalances';

/** What can be spent in a pair. */
export interface SpotFunds {
  /** False for an account that the app does not trade coins for, or whose kind is not known. */
  balancesKnown: boolean;
  /** Decimal texts; null until they are known. */
  quoteAvailable: string | null;
  baseAvailable: string | null;
  /** They may have changed since. */
  isOld: boolean;
  trouble: 'portfolio' | 'unread' | null;
  /** The venue's figures have not been verified. */
  isProvisional: boolean;
  /** There is more to buy with, once it has been transferred. */
  hasMoreInPerps: boolean;
}

interface FundsFacts {
  account: AccountBalances;
  /** What could leave the perpetual account, in USDC. */
  inPerps: number | undefined;
  /** Null until they are read. */
  balances: readonly SpotBalance[] | null;
  isBalanceError: boolean;
  /** It is known over which dexes the account may spread. */
  isWhole: boolean;
  /** That should be known by now. */
  isLate: boolean;
}

/** Nobody is sent for less. */
const LEAST_TRANSFER_USDC = 1;

export function spotFunds(
  { baseToken, quoteToken }: Pick<SpotMarket, 'baseToken' | 'quoteToken'>,
  { account, inPerps = 0, balances, isBalanceError, isWhole, isLate }: FundsFacts,
): SpotFunds {
  const { model, modeStale } = account;
  const availableOf = (token: number) =>
    balances && availableText(balances.find((balance) => balance.token === token));
  // There the one balance of the account pays for coins, too.
  const isShared = model === 'unified' && quoteToken === USDC_TOKEN_INDEX;
  // One balance for all cannot be reckoned from a part of the dexes.
  const isKnown = model === 'standard' || (model === 'unified' && isWhole);
  const balancesKnown = isKnown || model === 'new';
  return {
    balancesKnown,
    baseAvailable: availableOf(baseToken),
    quoteAvailable: !isKnown
      ? null
      : isShared
        ? plainText(account.available)
        : availableOf(quoteToken),
    isOld: isBalanceError || (isShared && (account.stale || account.provisional)),
    trouble:
      model === 'portfolio' ? model : !balancesKnown && (modeStale || isLate) ? 'unread' : null,
    isProvisional: isShared && account.provisional,
    hasMoreInPerps:
      model === 'standard' && quoteToken === USDC_TOKEN_INDEX && inPerps >= LEAST_TRANSFER_USDC,
  };
}

/** By the venue's own texts. "0" without a balance. */
function availableText(balance: SpotBalance | undefined): string {
  const total = parseDec(balance?.totalText ?? '');
  const hold = parseDec(balance?.holdText ?? '');
  const left = total && hold && dSub(total, hold);
  return left && dSign(left) > 0 ? dStr(left) : '0';
}

/** Without the exponent that the text of a number may have. */
const plainText = (amount: number | null): string | null =>
  amount === null || !Number.isFinite(amount) ? null : dStr(dec(Math.max(0, amount)));
