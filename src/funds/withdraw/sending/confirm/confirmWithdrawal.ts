import { confirmIdentity } from '@/auth/identity/confirmIdentity';
import { withSignatureDeadline } from '@/core/timers/signatureDeadline';
import { readVenueClock } from '@/execution/posting/readVenueClock';
import { CorruptIntentRecordError } from '@/execution/posting/venueErrors';
import type { SignTypedData } from '@/execution/posting/venueSubmits';
import { still, type OrderOwner } from '@/execution/session/orderOwner';
import { isKnownWithdrawalDest } from '@/funds/withdraw/sending/confirm/isKnownWithdrawalDest';
import type { PreTransferCheck } from '@/funds/withdraw/sending/confirm/preTransferCheck';
import type { QelKey } from '@/i18n/keys';
import { t } from '@/i18n/translator';
import { UserError } from '@/i18n/userError';
import { ask } from '@/platform/dialogs';
import type { AccountMode } from '@/venue/account/mode/accountMode';
import { fetchUsdcSpotToken, fetchWithdrawCeiling, resolveAccountMode } from '@/venue/userAccount';
import {
  getPendingWithdrawal,
  hydratePendingWithdrawal,
  submitWithdrawal,
} from '../submission/withdrawals';
import type { WithdrawalOutcome } from '../submission/withdrawOutcome';
import { isBeyond, isWithdrawable, receivedUsdc, type WithdrawalTerms } from './review';

/** What the page knows of the account while it is shown. */
export interface LiveAccount {
  owner: OrderOwner;
  model: AccountMode;
  /** The most that may leave; null while it isn't known. */
  ceiling: number | null;
  /** Null while nobody knows them all. */
  dexes: readonly string[] | null;
}

export interface Confirmation {
  account: LiveAccount;
  sign: SignTypedData;
  /** The venue's quote, not older than a minute. Fails when there is none. */
  quote(): Promise<PreTransferCheck>;
  /** Told of each wait for the account's figures. */
  whileChecking<Value>(read: Promise<Value>): Promise<Value>;
}

/** The earlier withdrawal that has to be cleared up first. Fails while the device cannot tell. */
export async function findOpenWithdrawal(owner: OrderOwner) {
  const reading = hydratePendingWithdrawal(owner.wallet).catch((error: unknown) => {
    // The device's own words would say nothing to anybody.
    if (error instanceof CorruptIntentRecordError) throw error;
    return failWith('withdraw.failedNothingSent')(error);
  });
  await still(owner, reading);
  return getPendingWithdrawal();
}

/** How many slides there were. */
let slides = 0;

/**
 * From the slide to the venue's answer, or null when the user has changed their mind. Whatever it
 * throws, nothing was sent.
 */
export async function confirmWithdrawal(
  terms: WithdrawalTerms,
  { account, sign, quote, whileChecking }: Confirmation,
): Promise<WithdrawalOutcome | null> {
  const { destination, amountUsdc, network } = terms;
  const { owner } = account;
  const slide = ++slides;
  if (!isWithdrawable(terms)) throw refusal('withdraw.reviewInvalid');
  const ceiling = account.ceiling ?? (await still(owner, whileChecking(readCeiling(account))));

  let send: { feeQuotedUsdc?: string; usdcToken?: string } = {};
  if (network === 'hyperliquid') {
    if (destination.toLowerCase() === owner.wallet.toLowerCase())
      throw refusal('withdraw.hlSelfSend');
    const { feeUsdc, isSanctioned } = await still(
      owner,
      quote().catch(failWith('withdraw.hlFeeUnverified')),
    );
    if (isSanctioned) throw refusal('withdraw.hlSanctioned');
    if (isBeyond(ceiling, amountUsdc, feeUsdc)) {
      throw Number(feeUsdc) > 0
        ? refusal('withdraw.hlAmountPlusFeeExceeds', { fee: feeUsdc })
        : refusal('withdraw.amountExceedsBalance');
    }
    send = {
      feeQuotedUsdc: feeUsdc,
      usdcToken: await still(owner, whileChecking(usdcTokenOf(account))),
    };
  } else if (isBeyond(ceiling, amountUsdc)) {
    throw refusal('withdraw.amountExceedsBalance');
  }

  const reads = [
    isKnownWithdrawalDest(destination, network),
    readVenueClock(owner.wallet),
  ] as const;
  const [isKnown] = await still(
    owner,
    Promise.all(reads).catch(failWith('withdraw.balanceReadFailed')),
  );
  if (!isKnown && !(await still(owner, acceptsNewAddress(destination)))) return null;
  const prompt =
    network === 'arbitrum'
      ? t('qel:withdraw.confirmReason', {
          amount: amountUsdc,
          receive: receivedUsdc(terms).replaceAll(',', ''),
          ...endsOf(destination),
        })
      : t('qel:withdraw.confirmSendReason', { amount: amountUsdc, ...endsOf(destination) });
  if (!(await still(owner, confirmIdentity(prompt)))) return null;
  // Whoever was led away from a question and has withdrawn on another page wanted that only once. Told
  // that nothing was sent, they would do it again.
  if (slide !== slides) return null;
  return submitWithdrawal({ ...terms, ...send }, owner.wallet, withSignatureDeadline(sign));
}

async function readCeiling({ owner, model, dexes }: LiveAccount): Promise<number | null> {
  const unread =
    model === 'portfolio' ? 'orderForm.portfolioMarginUnsupported' : 'withdraw.balanceReadFailed';
  // Of a standard account only what lies on the main dex can leave.
  const needsDexes = async () =>
    (await resolveAccountMode(owner.wallet).catch(failWith(unread))) !== 'standard';
  if (!dexes && (await needsDexes())) throw refusal(unread);
  return fetchWithdrawCeiling(owner.wallet, dexes ?? []).catch(failWith(unread));
}

/** Only a unified account sends by it. Which kind it is may not be known yet: that is no "no". */
async function usdcTokenOf({ owner, model }: LiveAccount): Promise<string | undefined> {
  const isKnown = model === 'standard' || model === 'unified';
  try {
    const mode = isKnown ? model : await resolveAccountMode(owner.wallet);
    return mode === 'unified' ? await fetchUsdcSpotToken() : undefined;
  } catch (cause) {
    return failWith('withdraw.unifiedTokenUnread')(cause);
  }
}

async function acceptsNewAddress(destination: string): Promise<boolean> {
  const answer = await ask({
    title: t('qel:withdraw.newAddressTitle'),
    message: t('qel:withdraw.newAddressMessage', endsOf(destination)),
    buttons: [
      { key: 'cancel', label: t('qel:withdraw.cancel'), kind: 'cancel' },
      { key: 'continue', label: t('qel:withdraw.continue') },
    ],
  });
  return answer === 'continue';
}

const endsOf = (address: string) => ({ head: address.slice(0, 8), tail: address.slice(-6) });

const refusal = (code: QelKey, params?: Record<string, string>): UserError =>
  new UserError(code, `withdrawal refused: ${code}`, params);

const failWith =
  (code: QelKey) =>
  (cause: unknown): never => {
    throw Object.assign(refusal(code), { cause });
  };
