import { lazy, useState, type ReactNode } from 'react';
import {
  LeaderTradeContext,
  type LeaderEvent,
  type LeaderTradeActions,
} from '../opening/useLeaderTrade';
import { LateSheet } from './LateSheet';
import { useSessionState } from './useSessionState';

const TraderSheet = lazy(async () => ({ default: (await import('./olderFamily')).TraderSheet }));
const LeaderTradeSheet = lazy(async () => ({
  default: (await import('./olderFamily')).LeaderTradeSheet,
}));
const CopySheet = lazy(async () => ({ default: (await import('./olderFamily')).CopySheet }));
const CopySetupSheet = lazy(async () => ({
  default: (await import('./olderFamily')).CopySetupSheet,
}));
const ReceiptsSheet = lazy(async () => ({
  default: (await import('./olderFamily')).ReceiptsSheet,
}));

/** What each sheet is about, in the order in which they cover each other. */
interface Opened {
  trader: string | null;
  trade: LeaderEvent | null;
  copy: LeaderEvent | null;
  copySetup: string | null;
  receipts: { wallet: string; windowDays: number } | null;
}
const NOTHING: Opened = { trader: null, trade: null, copy: null, copySetup: null, receipts: null };

/** Holds the sheets about leaders above all pages. They open each other. */
export function LeaderTradeProvider({ children }: { children: ReactNode }) {
  const [opened, setOpened] = useSessionState(NOTHING);
  const [{ actions, close }] = useState(() => {
    const change = (slots: Partial<Opened>) => setOpened((before) => ({ ...before, ...slots }));
    const actions: LeaderTradeActions = {
      openTrade: (trade) => change({ trade }),
      openCopy: (copy) => change({ copy }),
      openTrader: (trader) => change({ trader, trade: null, copy: null }),
      openReceipts: (wallet, windowDays = 30) => change({ receipts: { wallet, windowDays } }),
      openCopySetup: (copySetup) => change({ copySetup, trader: null, trade: null, copy: null }),
    };
    const close = {
      trader: () => change({ trader: null }),
      trade: () => change({ trade: null }),
      copy: () => change({ copy: null }),
      copySetup: () => change({ copySetup: null }),
      receipts: () => change({ receipts: null }),
    };
    return { actions, close };
  });

  return (
    <LeaderTradeContext value={actions}>
      {children}
      <LateSheet about={opened.trader} onClose={close.trader}>
        {(wallet, sheet) => <TraderSheet {...sheet} wallet={wallet} />}
      </LateSheet>
      <LateSheet about={opened.trade} onClose={close.trade}>
        {(event, sheet) => <LeaderTradeSheet {...sheet} event={event} />}
      </LateSheet>
      <LateSheet about={opened.copy} onClose={close.copy}>
        {(event, sheet) => <CopySheet {...sheet} event={event} />}
      </LateSheet>
      <LateSheet about={opened.copySetup} onClose={close.copySetup}>
        {(wallet, sheet) => <CopySetupSheet {...sheet} wallet={wallet} />}
      </LateSheet>
      <LateSheet about={opened.receipts} onClose={close.receipts}>
        {(receipts, sheet) => <ReceiptsSheet {...sheet} {...receipts} />}
      </LateSheet>
    </LeaderTradeContext>
  );
}
