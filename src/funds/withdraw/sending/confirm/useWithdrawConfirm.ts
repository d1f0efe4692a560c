import { useNavigation } from 'expo-router';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { useAwaitedApproval } from '@/auth/externalWallet/walletApproval';
import { usePasskeySurface } from '@/auth/identity/passkeySurface';
import { invalidate } from '@/core/cache/queryClient';
import { venueTimeFor } from '@/execution/posting/venueClock';
import { orderOwner } from '@/execution/session/orderOwner';
import { useLiveIdentity } from '@/execution/session/useLiveIdentity';
import { WITHDRAW_FEE_USDC } from '@/funds/networks/withdrawTerms';
import { WITHDRAWALS_KEY } from '@/funds/withdraw/history/fetchWithdrawals';
import { noteOwnHandOff } from '@/funds/withdraw/history/ownHandOffs';
import { useWithdrawals } from '@/funds/withdraw/history/useWithdrawals';
import { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';
import { useDexLanes } from '@/markets/useDexLanes';
import { clock } from '@/platform/clock';
import { useAction } from '@/ui/controls/useAction';
import { useHlUnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import {
  checkWithdrawal,
  getPendingWithdrawal,
  hydratePendingWithdrawal,
  noteWithdrawalSeen,
} from '../submission/withdrawals';
import type { WithdrawalOutcome } from '../submission/withdrawOutcome';
import { confirmWithdrawal, findOpenWithdrawal } from './confirmWithdrawal';
import { isAskedAgain, type WithdrawalTerms } from './review';
import { unsentText } from './unsentText';
import { useNoWayBack } from './useNoWayBack';
import { useOnceSeen } from './useOnceSeen';
import { forgetTransferQuotes, useTransferQuote } from './useTransferQuote';
import { handOffOf, withdrawnStack, type WithdrawalHandOff } from './withdrawnStack';

/**
 * The last step of a withdrawal. While an earlier one is open, that one is shown in place of what
 * was asked for, and all that can be done is to find out what became of it.
 */
export function useWithdrawConfirm(asked: WithdrawalTerms) {
  const { t } = useTranslation('qel');
  const { status, walletAddress, signTypedData } = useAuth();
  const wallet = status === 'authenticated' ? walletAddress : undefined;
  const live = useLiveIdentity();
  const dexes = useDexLanes();
  const { balances, main } = useHlUnifiedMargin(dexes ? wallet : null, dexes ?? []);
  const { model } = balances;
  const quote = useTransferQuote(asked, wallet);
  const { rows: listed } = useWithdrawals({ follows: false });
  const hasPasskey = !!usePasskeySurface()?.credentialIds.length;

  const [held, setHeld] = useHeldWithdrawal(wallet);
  const shown: WithdrawalTerms = held ? { network: 'arbitrum', ...held } : asked;
  const sendFee = held?.feeQuotedUsdc ?? quote.shown?.feeUsdc;
  const fee = shown.network === 'arbitrum' ? String(WITHDRAW_FEE_USDC) : sendFee;

  const [notice, setNotice] = useState<{ text: string; isGood: boolean } | null>(null);
  const [isChecking, setIsChecking] = useState(false);
  const approval = useAwaitedApproval();
  const onceSeen = useOnceSeen();
  const leaving = useLeaveForDetails(onceSeen);

  /** Null when nothing was decided: the user has changed their mind, or an earlier one is open. */
  async function confirm(): Promise<WithdrawalOutcome | null> {
    if (!wallet) throw new UserError('withdraw.balanceLoading', 'no wallet yet');
    const owner = orderOwner(live);
    const open = await findOpenWithdrawal(owner);
    if (open) {
      setHeld(open);
      return null;
    }
    const ceilings = { standard: main?.withdrawable, unified: balances.available };
    const ceiling = model === 'standard' || model === 'unified' ? ceilings[model] : null;
    return confirmWithdrawal(asked, {
      account: { owner, model, ceiling: ceiling ?? null, dexes },
      sign: signTypedData,
      quote: quote.fresh,
      whileChecking(read) {
        setIsChecking(true);
        return read.finally(() => setIsChecking(false));
      },
    });
  }

  const action = useAction(async () => {
    setNotice(null);
    let outcome: WithdrawalOutcome | null;
    try {
      outcome = await (held ? checkWithdrawal(held) : confirm());
    } catch (error) {
      // Only here is it true that nothing was sent.
      const text = unsentText(error, t, hasPasskey);
      setNotice(text ? { text, isGood: false } : null);
      return;
    }
    if (!outcome) return;
    if (outcome.ok) forgetTransferQuotes();
    // What was asked for may be what has just been found out about. Offered again, it would be
    // paid twice.
    const now = clock.now();
    if (outcome.ok && (!held || isAskedAgain({ ...shown, at: held.at }, asked, now))) {
      // The details look for it in the backend's list, by a time that phones are minutes off.
      const handOff = handOffOf(asked, held?.nonce ?? venueTimeFor(now) ?? now, fee);
      // An earlier one may be listed since; the one that has just left was not when it was sent.
      noteOwnHandOff(handOff, held ? [] : listed);
      leaving.start(handOff);
      return;
    }
    if (outcome.ok) {
      onceSeen(() => {
        noteWithdrawalSeen();
        setHeld(getPendingWithdrawal());
        setNotice({ text: t('withdraw.pendingResolvedOk'), isGood: true });
      });
      return;
    }
    setHeld(getPendingWithdrawal());
    const text = userMessage(outcome.message, t, t('withdraw.venueRejected'));
    setNotice({ text, isGood: false });
  });
  const isBusy = action.busy || leaving.isOn;
  useNoWayBack(isBusy);

  return {
    shown,
    isPending: held !== null,
    isBusy,
    busyLabel: approval ?? t(isChecking ? 'withdraw.checkingBalance' : 'withdraw.confirming'),
    notice,
    fee,
    quote,
    isUnified: model === 'unified',
    run: () => void action.run(),
  };
}

/** The withdrawal that is still open. Once shown it stays, until the user knows how it ended. */
function useHeldWithdrawal(wallet: string | undefined) {
  const [held, setHeld] = useState(getPendingWithdrawal);
  useEffect(() => {
    if (!wallet) return;
    let isShown = true;
    const show = () => {
      if (isShown) setHeld((before) => before ?? getPendingWithdrawal());
    };
    // What cannot be read is told with the slide.
    hydratePendingWithdrawal(wallet).then(show, () => {});
    return () => {
      isShown = false;
    };
  }, [wallet]);
  return [held, setHeld] as const;
}

/** Goes to the details of a withdrawal, as soon as its user sees this page. */
function useLeaveForDetails(onceSeen: (task: () => void) => void) {
  const navigation = useNavigation();
  const [isOn, setIsOn] = useState(false);
  return {
    isOn,
    start(to: WithdrawalHandOff) {
      invalidate(WITHDRAWALS_KEY);
      setIsOn(true);
      onceSeen(() => {
        const state = navigation.getState();
        if (!state) return;
        noteWithdrawalSeen();
        // In one step: several would each start from the pages as they were before the first.
        navigation.reset(withdrawnStack(state.routes, to) as never);
      });
    },
  };
}
