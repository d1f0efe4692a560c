import { usePathname } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useStore } from 'zustand';
import { sessionWatch } from '@/core/intentSession';
import { dialogStore } from '@/platform/dialogs';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { useOpenSheets } from '@/ui/openSheets';
import { fetchUserFillsHistory } from '@/venue/userAccount';
import { useAuth } from '../authContext';
import { usePasskeySurface } from '../identity/passkeySurface';
import { useAccountFundedView } from '../profile/accountFunded';
import {
  accountTradedFor,
  publishAccountTraded,
  useAccountTradedView,
} from '../profile/accountTraded';
import {
  decidePasskeyOffer,
  PASSKEY_OFFER_TAB_PATHNAMES,
  passkeyOfferNeedsTradedRead,
} from './passkeyOffer';
import { usePasskeyOffer } from './passkeyOfferStore';

export const PASSKEY_OFFER_OPEN_DELAY_MS = 900;

/** Invites a user who has something to lose to add a passkey: once for each, on each device. */
export function PasskeyOfferTrigger() {
  const { mode, status, subject, walletAddress } = useAuth();
  const { hydrate, markDone, ...offer } = usePasskeyOffer();
  const surface = usePasskeySurface();
  const { funded } = useAccountFundedView();
  const traded = accountTradedFor(useAccountTradedView(), walletAddress);
  const pathname = usePathname();
  const hasSheet = useOpenSheets(({ asks }) => asks.length > 0);
  const hasDialog = useStore(dialogStore, ({ open }) => open.length > 0);

  const onTab = PASSKEY_OFFER_TAB_PATHNAMES.includes(pathname) && !hasSheet && !hasDialog;
  const input = { mode, status, subject, offer, surface, funded, traded, onTab };
  const decision = decidePasskeyOffer(input);
  useTradedRead(passkeyOfferNeedsTradedRead(input) ? walletAddress : undefined, pathname);

  useEffect(() => {
    if (mode === 'privy' && subject) void hydrate(subject);
  }, [mode, subject, hydrate]);

  useEffect(() => {
    if (!subject || decision === 'none') return undefined;
    if (decision === 'spend') {
      markDone(subject);
      return undefined;
    }
    const opening = setTimeout(() => {
      // Written down at once: whoever closes the app over the invitation has seen it.
      if (pushGuarded('/qpasskey-offer')) markDone(subject);
    }, PASSKEY_OFFER_OPEN_DELAY_MS);
    return () => clearTimeout(opening);
  }, [decision, subject, pathname, markDone]);
  return null;
}

/**
 * Asks the venue whether this wallet has ever traded: once, or again on another page when nobody
 * answered. Without an address it costs nothing.
 */
function useTradedRead(address: string | undefined, pathname: string): void {
  const asked = useRef(new Set<string>());
  const wallet = address?.trim().toLowerCase();
  useEffect(() => {
    if (!wallet || asked.current.has(wallet)) return;
    const { current: wallets } = asked;
    wallets.add(wallet);
    const isSameUser = sessionWatch();
    // Whatever may wait comes a minute later when somebody else has just been signed in.
    fetchUserFillsHistory(wallet, { priority: 'essential' }).then(
      (fills) => {
        if (isSameUser()) publishAccountTraded(wallet, fills.length > 0);
        else wallets.delete(wallet);
      },
      () => wallets.delete(wallet),
    );
  }, [wallet, pathname]);
}
