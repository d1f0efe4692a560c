import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard } from 'react-native';
import { attempt } from '@/core/attempt';
import { sessionWatch } from '@/core/intentSession';
import { isEarlierFound } from '@/execution/order/earlierIntent';
import { clock } from '@/platform/clock';
import { haptics } from '@/platform/haptics';
import { useAction } from '@/ui/controls/useAction';
import { TOAST_MS, type Say } from '../toast/createTerminalToast';
import { sayAbout } from '../toast/sayAbout';
import type { OneTapReceipt } from './outcomeReceipt';
import { makeReady, placementFailureText } from './placementFailureText';
import { AloWouldCrossError } from './postOnly';
import { tellTpslWarning } from './tellTpslWarning';
import { useSetUp } from './useSetUp';

export type PlacedReceipt = Omit<OneTapReceipt, 'status'>;

export interface PlacingTap {
  /** Makes the user ready to trade; null when nothing is missing. */
  setUp: (() => Promise<void>) | null;
  /** For the `catch` of whatever a thumb shall feel. It throws the error again. */
  feelFailure: (error: unknown) => never;
  /** Names the tap. */
  say: Say;
}

/** Gives the receipt; null when the user has thought better of it, or is told otherwise. */
type Place = (tap: PlacingTap) => Promise<PlacedReceipt | null>;

/** As its user remembers it; see `sayAbout`. */
interface OrderTap {
  button: string;
  symbol?: string;
}

/** Places what a ticket hands over, one order at a time, and tells how it went. */
export function usePlacing(say: Say) {
  const { t } = useTranslation('qel');
  const setUp = useSetUp();
  const receiptAt = useRef(-Infinity);
  /** Names the tap that runs, or ran last. */
  const sayOfTap = useRef(say);
  const [resetNonce, setResetNonce] = useState(0);

  const emptyTicket = () => setResetNonce((nonce) => nonce + 1);

  function tellPlaced({ text, isPartial, warning, stopsInDoubt }: PlacedReceipt) {
    emptyTicket();
    attempt(haptics.success);
    receiptAt.current = clock.monotonic();
    sayOfTap.current(isPartial ? 'warn' : 'ok', text);
    if (warning) tellTpslWarning(t, text, warning, stopsInDoubt);
  }

  const { run, busy } = useAction(
    async (place: Place, tap: OrderTap) => {
      sayOfTap.current = sayAbout(say, tap.button, tap.symbol);
      Keyboard.dismiss();
      const isSameUser = sessionWatch();
      const receipt = await place({
        say: sayOfTap.current,
        setUp:
          setUp &&
          (() => {
            sayOfTap.current('ok', t('terminal.gettingAccountReady'));
            return makeReady(setUp, t);
          }),
        feelFailure(error) {
          // About an order that would cross the user is asked.
          if (isSameUser() && !(error instanceof AloWouldCrossError)) attempt(haptics.failure);
          throw error;
        },
      });
      if (receipt && isSameUser()) tellPlaced(receipt);
    },
    {
      haptic: true,
      onError(error) {
        if (isEarlierFound(error)) emptyTicket();
        sayOfTap.current('err', placementFailureText(error, t));
      },
    },
  );
  return {
    /** Rises with each order that was placed, or found: its ticket clears the amount. */
    resetNonce,
    isPlacing: busy,
    place: (order: Place, tap: OrderTap) => void run(order, tap),
    /** For an order that was confirmed elsewhere. */
    tellPlaced,
    /** A second tap finds the amount gone: that is no news beside the receipt of the first. */
    isReceiptShown: () => clock.monotonic() - receiptAt.current < TOAST_MS,
  };
}
