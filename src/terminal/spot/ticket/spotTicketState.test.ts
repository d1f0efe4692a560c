import { expect, test } from 'vitest';
import { withSeed, withTypedPrice } from '@/trade/ticket/ticketState';
import { newSpotTicket, withSpotType } from './spotTicketState';

test('a limit that was typed is there again after a look at the market order', () => {
  const fresh = newSpotTicket({ pairIndex: 1, resetNonce: 0, pickedPrice: null });
  const live = { lastPrice: 25, isFresh: true };
  const limit = withSeed(withSpotType(fresh, 'Limit'), live);
  expect(limit.price).toBe('25.000');
  const typed = withTypedPrice(limit, '20');
  const back = withSpotType(withSpotType(typed, 'Market'), 'Limit');
  expect(withSeed(back, live).price).toBe('20');
});
