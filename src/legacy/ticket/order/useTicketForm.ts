import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { attempt } from '@/core/attempt';
import { sessionWatch } from '@/core/intentSession';
import { usePositions } from '@/execution/usePositions';
import { normalizeDecimalInput } from '@/lib/priceFormat';
import { hlCoin } from '@/lib/venueCoin';
import { useMarkets } from '@/markets/useMarkets';
import { haptics } from '@/platform/haptics';
import { useQuickAssetSettings } from '@/trade/settings/useQuickAssetSettings';
import { tapName } from '@/trade/toast/sayAbout';
import { useAction } from '@/ui/controls/useAction';
import { useIsOpen } from '@/ui/sheets/useIsOpen';
import { useStableCallback } from '@/ui/useStableCallback';
import { peekMid } from '@/venue/market';
import { sheetTaps } from '../sheetTaps';
import { riskReward, submissionPair } from '../ticketMaths';
import { loadTicketPrefs, saveTicketPrefs } from '../ticketPrefs';
import {
  intentOf,
  limitProblem,
  notionalOf,
  PLACING,
  stopsOf,
  ticketProblems,
  type TicketEntries,
} from './ticketEntries';
import type { TicketReceipt } from './ticketReceipt';
import { useTicketOrder } from './useTicketOrder';
import { useTicketQuote } from './useTicketQuote';

/** For a market that does not tell. */
const MOST_LEVERAGE = 50;

interface TicketFormOptions {
  symbol: string;
  entries: TicketEntries;
  onEntries: (entries: TicketEntries) => void;
  open: boolean;
  onTraded?: (symbol: string) => void;
}

/** What the ticket knows of its market, and how its order is placed. */
export function useTicketForm({ symbol, entries, onEntries, open, onTraded }: TicketFormOptions) {
  const { t } = useTranslation('qel');
  const { mode, email = '' } = useAuth();
  const isLive = mode === 'privy';
  const market = useMarkets().data?.find((row) => row.symbol === symbol);
  const positions = usePositions(true).data ?? [];
  const settings = useQuickAssetSettings(symbol, true, true);
  const price = Number(market?.price ?? 0);
  const maxLeverage = settings.maxLeverage ?? market?.maxLeverage ?? MOST_LEVERAGE;
  /** Null until the venue has said what is set. */
  const leverage = entries.leverage ?? settings.leverage;

  const [placed, setPlaced] = useState<{ receipt: TicketReceipt; note: string | null } | null>(
    null,
  );

  const { side, unit, size, type } = entries;
  const terms = { price, leverage: leverage ?? NaN };
  const problemsAt = (entry: number) =>
    leverage === null ? [] : ticketProblems(entries, { ...terms, maxLeverage, isLive, entry });
  const isAskable = !placed && leverage !== null && problemsAt(price).length === 0;
  const { quote, failure } = useTicketQuote({
    about: [symbol, side, unit, size.trim(), leverage].join('|'),
    request: isAskable
      ? { symbol, side, ...submissionPair(notionalOf(entries, terms), leverage) }
      : null,
    price,
  });
  const entry = Number(quote?.entryPrice ?? price);
  const problems = [...problemsAt(entry), limitProblem(entries)].filter((text) => text !== null);

  const [refusal, setRefusal] = useState<{ text: string; of: TicketEntries } | null>(null);
  const isOpen = useIsOpen(open);
  /** Beside what stands in the ticket by then: more may have been entered since the tap. */
  const refuse = useStableCallback(
    ({ text, isFound = false }: { text: string; isFound?: boolean }) => {
      // It may have been this very order: another tap must not place it twice.
      const left = isFound ? { ...entries, size: '' } : entries;
      if (isFound) onEntries(left);
      setRefusal({ text, of: left });
    },
  );

  const place = useTicketOrder(symbol, settings.gate);
  const { run: submit, busy } = useAction(async () => {
    if (!quote || leverage === null) return;
    Keyboard.dismiss();
    setRefusal(null);
    const isSameUser = sessionWatch();
    // Before what may take long: nobody has agreed to a price that has run away since.
    const tappedPx = peekMid(hlCoin(symbol));
    // An order carries no leverage: it opens at the market's.
    if (isLive && leverage !== settings.leverage) {
      const isSet = await settings.confirmLeverage(leverage);
      if (!isSet || !isSameUser()) return;
    }
    const result = await place({
      side,
      intent: intentOf(entries, terms),
      leverage,
      isIsolated: settings.marginMode === 'Isolated',
      quote,
      tappedPx,
      isPostOnly: entries.isPostOnly,
      stops: isLive ? {} : stopTexts(entries),
    });
    if (result.kind === 'none' || !isSameUser()) return;
    const isPlaced = result.kind === 'placed';
    attempt(isPlaced ? haptics.success : haptics.failure);
    if (!isOpen()) sheetTaps.tell(result.text, tapName(PLACING[side], symbol));
    else if (!isPlaced) refuse(result);
    if (!isPlaced) return;
    setPlaced({ receipt: result.receipt, note: result.isPartial ? result.text : null });
    onTraded?.(symbol);
    void rememberTicket(email, entries, { symbol, entry });
  });

  return {
    isLive,
    price,
    szDecimals: market?.szDecimals,
    leverage,
    maxLeverage,
    terms,
    entry,
    quote,
    problems,
    trouble: (refusal?.of === entries && refusal.text) || failure,
    waitsFor: settings.busyKey && t(settings.busyKey),
    hasPosition: positions.some((row) => row.symbol === symbol && row.status === 'open'),
    canSubmit:
      quote !== null && problems.length === 0 && !settings.busy && (isLive || type === 'market'),
    busy,
    submit: () => void submit(),
    placed,
  };
}

/** As they were typed. */
function stopTexts({ hasStops, stopLoss, takeProfit }: TicketEntries) {
  const textOf = (typed: string) => (hasStops && normalizeDecimalInput(typed)) || undefined;
  return { stopLoss: textOf(stopLoss), takeProfit: textOf(takeProfit) };
}

async function rememberTicket(
  email: string,
  entries: TicketEntries,
  { symbol, entry }: { symbol: string; entry: number },
) {
  const before = await loadTicketPrefs(email);
  const { stopLoss, takeProfit } = stopsOf(entries);
  const hasStop = stopLoss !== undefined;
  await saveTicketPrefs(email, {
    tpslOn: entries.hasStops,
    slOffsetPct: hasStop ? (Math.abs(entry - stopLoss) / entry) * 100 : before.slOffsetPct,
    tpR: hasStop && takeProfit ? riskReward(entry, stopLoss, takeProfit) : before.tpR,
    lastSymbol: symbol,
  });
}
