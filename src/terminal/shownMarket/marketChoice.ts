import { createStore, type StoreApi } from 'zustand/vanilla';

export const DEFAULT_PERP_SYMBOL = 'BTC';

/** Which market the trade tab shows, and what came with it. */
export interface ShownMarket {
  symbol: string;
  /** About a market that was asked for and is not shown. */
  notice: MarketNotice | null;
  /** For the ticket of the market shown. */
  carry: MarketCarry | null;
  /** How often a link has asked for the list of markets. */
  pickerAsks: number;
}

export interface MarketNotice {
  /** Counts the notices, from 1: two may say the same. */
  n: number;
  about: 'pending' | 'unavailable';
  symbol: string;
}

interface MarketCarry extends CarriedOrder {
  n: number;
}

/** What another screen puts into the ticket. */
interface CarriedOrder {
  price?: string;
  amount?: string;
}

interface MarketRequest extends CarriedOrder {
  /** Absent: the market shown. */
  symbol?: string;
  /** The list of markets is to open. */
  picker?: boolean;
}

interface MarketFacts {
  /** Empty until they were read. */
  markets: Markets;
  /** The market shown last, as this device remembers it. */
  remembered: string | null;
  isRememberedRead: boolean;
}

type Markets = readonly { symbol: string }[];

/** @param remember told of each market that the user has asked for, once it is shown */
export function createMarketChoice(
  { remembered, markets }: Pick<MarketFacts, 'remembered' | 'markets'>,
  remember: (symbol: string) => void,
  requested?: string,
) {
  const store = createStore<ShownMarket>(() => ({
    symbol: startPerpSymbol(requested, remembered, markets),
    notice: null,
    carry: null,
    pickerAsks: 0,
  }));
  /**
   * The tab is there before anybody looks at it. Until then a market that the device remembers may
   * still take the place of the first one; never under the eyes of the user.
   */
  let isWaiting = true;
  let pending: (MarketRequest & { symbol: string }) | null = null;
  let known: Markets = markets;

  let notices = 0;

  function notify(about: MarketNotice['about'], symbol: string) {
    notices += 1;
    store.setState({ notice: { n: notices, about, symbol } });
  }

  function carry({ price, amount }: CarriedOrder) {
    if (price === undefined && amount === undefined) return;
    store.setState(({ carry: last }) => ({ carry: { n: (last?.n ?? 0) + 1, price, amount } }));
  }

  function select(symbol: string) {
    isWaiting = false;
    pending = null;
    store.setState({ symbol, notice: null });
    remember(symbol);
  }

  function openPending() {
    if (!pending || known.length === 0) return;
    const { symbol, ...order } = pending;
    pending = null;
    // A price meant for a market that cannot be shown must not reach the ticket of another.
    if (!listedPerpSymbol(symbol, known)) return notify('unavailable', symbol);
    select(symbol);
    carry(order);
  }

  return {
    store: store as Pick<StoreApi<ShownMarket>, 'getState' | 'getInitialState' | 'subscribe'>,
    select,
    request({ symbol, picker, ...order }: MarketRequest) {
      isWaiting = false;
      if (picker) store.setState(({ pickerAsks }) => ({ pickerAsks: pickerAsks + 1 }));
      if (symbol === undefined) return carry(order);
      pending = { symbol, ...order };
      if (known.length === 0) notify('pending', symbol);
      openPending();
    },
    /** The terminal that was told of these is gone: its next one must not be told again. */
    forgetServed() {
      store.setState({ notice: null, carry: null, pickerAsks: 0 });
    },
    /** The user looks at the tab. */
    noteSeen() {
      isWaiting = false;
    },
    /** Told of every change of these. */
    learn({ markets: listed, remembered: last, isRememberedRead }: MarketFacts) {
      known = listed;
      if (isWaiting && isRememberedRead && known.length > 0) {
        isWaiting = false;
        const symbol = listedPerpSymbol(last, known);
        if (symbol) store.setState({ symbol });
      }
      openPending();
    },
  };
}

export const listedPerpSymbol = (symbol: string | null | undefined, markets: Markets) =>
  symbol && markets.some((market) => market.symbol === symbol) ? symbol : null;

export const startPerpSymbol = (
  requested: string | null | undefined,
  remembered: string | null,
  markets: Markets,
): string =>
  listedPerpSymbol(requested, markets) ??
  listedPerpSymbol(remembered, markets) ??
  DEFAULT_PERP_SYMBOL;
