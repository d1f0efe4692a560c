import { expect, test } from 'vitest';
import type { DexAccount } from '@/venue/account/clearinghouse';
import { ticketIntent } from '../ticket/ticketIntent';
import { newTicket } from '../ticket/ticketState';
import { orderReserve } from './orderReserve';

const lane = (dex: string, withdrawable: number, crossNtlPos = 0): DexAccount => ({
  dex,
  withdrawable,
  crossNtlPos,
  accountValue: withdrawable,
  maintenanceMargin: 0,
  positions: 0,
});

/** The positions there need 10 USDC more than there is. */
const LOSS = { crossAccountValue: 90, crossMarginUsed: 100 };

test.each<[string, string, DexAccount[], number]>([
  ['100%', '', [lane('', 200)], 1998],
  ['99%', '', [lane('', 200)], 1980],
  ['2000', '', [lane('', 200)], 2000],
  ['100%', '', [lane('', 200, 4000)], 1958],
  // Less than a USDC cannot be moved from one dex to another.
  ['100%', '', [lane('', 199.5), lane('xyz', 0.5)], 1993],
  ['100%', 'xyz', [lane('', 200), lane('xyz', 0)], 1998],
  ['100%', 'xyz', [lane('', 200), { ...lane('xyz', 0), ...LOSS }], 1898],
])('%s on dex "%s" of %j is an order for %d USDC', (amount, dex, lanes, notionalUsdc) => {
  const market = {
    coinName: 'ETH',
    szDecimals: 4,
    leverage: 10,
    avbl: 200,
    reserve: orderReserve(dex, { avbl: 200, isSpread: true, lanes }),
    position: null,
    unit: 'usdc',
    lastPrice: 2000,
    markPx: 0,
    bboPrices: null,
    isRestricted: false,
  } as const;
  const ticket = { ...newTicket({ coin: 'ETH', unit: 'usdc' }), amount };
  expect(ticketIntent(ticket, market, 'long')).toMatchObject({ type: 'Market', notionalUsdc });
});
