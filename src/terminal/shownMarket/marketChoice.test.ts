import { expect, test, vi } from 'vitest';
import { createMarketChoice } from './marketChoice';

const MARKETS = [{ symbol: 'BTC' }, { symbol: 'ETH' }];
const UNREAD = { markets: [], remembered: null, isRememberedRead: false };

function start() {
  const remember = vi.fn<(symbol: string) => void>();
  const choice = createMarketChoice(UNREAD, remember);
  return { choice, remember, shown: choice.store.getState };
}

test('the remembered market opens as long as nobody looks', () => {
  const { choice, shown } = start();
  choice.learn({ ...UNREAD, markets: MARKETS });
  expect(shown().symbol).toBe('BTC');
  choice.learn({ ...UNREAD, markets: MARKETS, remembered: 'ETH', isRememberedRead: true });
  expect(shown().symbol).toBe('ETH');
});

test('it comes too late once the user has seen the tab', () => {
  const { choice, shown } = start();
  choice.noteSeen();
  choice.learn({ markets: MARKETS, remembered: 'ETH', isRememberedRead: true });
  expect(shown().symbol).toBe('BTC');
});

test('a market asked for opens with its price, once markets are known', () => {
  const { choice, remember, shown } = start();
  choice.request({ symbol: 'ETH', price: '3000' });
  expect(shown()).toMatchObject({
    symbol: 'BTC',
    notice: { n: 1, about: 'pending', symbol: 'ETH' },
    carry: null,
  });
  choice.learn({ ...UNREAD, markets: MARKETS });
  expect(shown()).toMatchObject({ symbol: 'ETH', notice: null, carry: { n: 1, price: '3000' } });
  expect(remember).toHaveBeenCalledExactlyOnceWith('ETH');
});

test('an unknown market is refused, and its price with it', () => {
  const { choice, remember, shown } = start();
  choice.learn({ ...UNREAD, markets: MARKETS });
  choice.request({ symbol: 'NOPE', price: '1', amount: '2' });
  choice.request({ symbol: 'NOPE' });
  expect(shown()).toEqual({
    pickerAsks: 0,
    symbol: 'BTC',
    notice: { n: 2, about: 'unavailable', symbol: 'NOPE' },
    carry: null,
  });
  expect(remember).not.toHaveBeenCalled();
});

test('choosing another market gives up the one that is still awaited', () => {
  const { choice, shown } = start();
  choice.request({ symbol: 'ETH' });
  choice.select('BTC');
  choice.learn({ ...UNREAD, markets: MARKETS, remembered: 'ETH', isRememberedRead: true });
  expect(shown().symbol).toBe('BTC');
});

test('a price alone is for the market shown', () => {
  const { choice, shown } = start();
  choice.request({ amount: '100' });
  choice.request({ amount: '100' });
  expect(shown().carry).toEqual({ n: 2, price: undefined, amount: '100' });
});

test('what a link has put into one terminal is not put into the next', () => {
  const { choice, shown } = start();
  choice.learn({ ...UNREAD, markets: MARKETS });
  choice.request({ symbol: 'ETH', price: '3000', picker: true });
  choice.forgetServed();
  expect(shown()).toEqual({ symbol: 'ETH', notice: null, carry: null, pickerAsks: 0 });
});
