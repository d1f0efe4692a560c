import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { abortAllExternalSignRequests } from '@/auth/externalWallet/externalSignRequests';
import { orderOwner } from '@/execution/session/orderOwner';
import { useLiveIdentity } from '@/execution/session/useLiveIdentity';
import { userMessage } from '@/i18n/userMessage';
import { truncateUsdc } from '@/lib/usdcAmount';
import { useAction } from '@/ui/controls/useAction';
import { hydratePendingSpotTransfer } from '../ledgerProof/pendingSpotTransfer';
import type { PendingSpotTransfer } from '../ledgerProof/spotTransferLedger';
import { makeSpotTransfer } from './makeSpotTransfer';
import type { SpotTransfer } from './relaySpotTransfer';
import { followSpotTransfer } from './settleSpotTransfer';

/**
 * - loading, unread: whether an earlier transfer is open
 * - checking, uncheckable, unconfirmed: what became of one
 */
type TransferStage = 'loading' | 'unread' | 'ready' | 'checking' | 'uncheckable' | 'unconfirmed';

interface TransferNotice {
  text: string;
  isGood: boolean;
}

/**
 * The transfers of one opening of the sheet. What ends after it was closed is left to its record,
 * and tells nothing to the next opening.
 */
export function useSpotTransfer(isOpen: boolean, onMoved: () => void) {
  const { t } = useTranslation('qel');
  const { walletAddress: user, signTypedData } = useAuth();
  const live = useLiveIdentity();
  const [stage, setStage] = useState<TransferStage>('loading');
  const [notice, setNotice] = useState<TransferNotice | null>(null);

  const isShown = useRef(false);
  const isConfirming = useRef(false);
  useEffect(() => {
    isShown.current = isOpen;
    return () => {
      isShown.current = false;
      // What a wallet app is still asked for here would serve nobody.
      if (isConfirming.current) abortAllExternalSignRequests();
    };
  }, [isOpen]);

  /** The sweep may have found out first what became of it. */
  const followed = useRef<PendingSpotTransfer>(null);

  function tellMoved({ amount, toPerp = true }: Pick<PendingSpotTransfer, 'amount' | 'toPerp'>) {
    const values = { amount: truncateUsdc(amount) };
    setNotice({
      text: toPerp ? t('transfer.movedToPerp', values) : t('transfer.movedToSpot', values),
      isGood: true,
    });
    onMoved();
  }

  /** Finds out what became of an earlier transfer, if there is one. */
  function look() {
    const wallet = user;
    if (!wallet) return;
    hydratePendingSpotTransfer(wallet).then(
      (record) => void follow(wallet, record ?? followed.current),
      () => isShown.current && setStage('unread'),
    );
  }

  async function follow(wallet: string, record: PendingSpotTransfer | null) {
    if (!isShown.current) return;
    if (!record) {
      setStage('ready');
      return;
    }
    followed.current = record;
    setStage('checking');
    const verdict = await followSpotTransfer(wallet, record, () => isShown.current).catch(
      () => null,
    );
    if (!isShown.current) return;
    if (verdict === null || verdict === 'unknown') {
      setStage(verdict ? 'unconfirmed' : 'uncheckable');
      return;
    }
    followed.current = null;
    setStage('ready');
    if (verdict === 'moved') tellMoved(record);
    else setNotice({ text: t('terminal.transferNotApplied'), isGood: false });
  }

  function check() {
    setNotice(null);
    setStage('loading');
    look();
  }

  const { run, busy } = useAction(async (transfer: SpotTransfer) => {
    setNotice(null);
    isConfirming.current = true;
    try {
      const session = { owner: orderOwner(live), signTypedData };
      const isMade = await makeSpotTransfer(session, transfer, () => isShown.current);
      if (!isShown.current) return;
      if (isMade) tellMoved(transfer);
      else check();
    } catch (error) {
      setNotice({ text: userMessage(error, t, t('transfer.failed')), isGood: false });
    } finally {
      isConfirming.current = false;
    }
  });

  const start = useEffectEvent(look);
  useEffect(() => start(), []);

  return { stage, notice, isBusy: busy, check, confirm: run, clearNotice: () => setNotice(null) };
}
