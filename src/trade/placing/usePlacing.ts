import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard } from 'react-native';
import { attempt } from '@/core/attempt';
import { sessionWatch } from '@/core/intentSession';
import { clock } from '@/platform/clock';
import { haptics } from '@/platform/haptics';
import { useAction } from '@/ui/controls/useAction';
import { TOAST_MS, type Say } from '../toast/createTerminalToast';
import { placementFailureText, SetUpError, setUpFailureText } from './setUpFailureText';
import { useSetUp } from './useSetUp';

export interface PlacedReceipt {
  text: string;
  /** The rest of the order found nobody to trade with, and is gone. */
  isPartial?: true;
}

/** Gives the receipt; null when the user has thought better of it. */
type Place = (steps: { setUp: (() => Promise<void>) | null }) => Promise<PlacedReceipt | null>;

/** Places what a ticket hands over, one order at a time, and tells how it went. */
export function usePlacing(say: Say) {
  const { t } = useTranslation('qel');
  const makeReady = useSetUp();
  const receiptAt = useRef(-Infinity);
  const [resetNonce, setResetNonce] = useState(0);

  async function setUp(ensure: () => Promise<unknown>) {
    say('ok', t('terminal.gettingAccountReady'));
    await ensure().catch((error: unknown) => {
      throw new SetUpError(setUpFailureText(error, t));
    });
  }

  const { run, busy } = useAction(
    async (place: Place) => {
      Keyboard.dismiss();
      const isSameUser = sessionWatch();
      const receipt = await place({ setUp: makeReady && (() => setUp(makeReady)) });
      if (!receipt || !isSameUser()) return;
      setResetNonce((nonce) => nonce + 1);
      attempt(haptics.success);
      receiptAt.current = clock.monotonic();
      say(receipt.isPartial ? 'warn' : 'ok', receipt.text);
    },
    {
      haptic: true,
      onError(error) {
        attempt(haptics.failure);
        say('err', placementFailureText(error, t));
      },
    },
  );
  return {
    /** Rises with each placed order: its ticket clears the amount. */
    resetNonce,
    isPlacing: busy,
    place: (order: Place) => void run(order),
    /** A second tap finds the amount gone: that is no news beside the receipt of the first. */
    isReceiptShown: () => clock.monotonic() - receiptAt.current < TOAST_MS,
  };
}
