import { submitSignedOrder } from '@/execution/order/submitSignedOrder';
import { t } from '@/i18n/translator';
import { oneTapPlacement, type OneTapRoad } from '@/trade/placing/oneTapPlacement';
import type { TicketMarket } from '@/trade/ticket/readTicket';
import { ticketIntent } from '@/trade/ticket/ticketIntent';
import { newTicket, type TicketState } from '@/trade/ticket/ticketState';
import { againstSignature } from './againstSignature';

const ticket: TicketState = {
  ...newTicket({ coin: 'COIN7', unit: 'usdc' }),
  amount: '50%',
  tpslOn: true,
  tp: '120',
  sl: '90',
};

const market: TicketMarket = {
  coinName: 'COIN7',
  szDecimals: 3,
  leverage: 10,
  avbl: 1000,
  position: null,
  unit: 'usdc',
  lastPrice: 100,
  markPx: 100,
  bboPrices: null,
  isRestricted: false,
};

const unused = () => Promise.reject(new Error('Only the venue is asked.'));

/** The whole way of a tap on the buy button: what was entered is read, checked, signed and sent. */
export const tapAgainstSignature = (): Promise<number> =>
  againstSignature((session, orderRoad) => {
    const road: OneTapRoad = {
      isLive: true,
      now: Date.now,
      midOf: () => 100,
      szDecimalsOf: () => 3,
      submit: (params) => submitSignedOrder(params, session, orderRoad),
      openSize: unused,
      quote: unused,
      submitPaper: unused,
    };
    const intent = ticketIntent(ticket, market, 'long')!;
    const request = { symbol: 'COIN7', side: 'long', leverage: 10, intent } as const;
    return oneTapPlacement(request, road, { t })();
  });
