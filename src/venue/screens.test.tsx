import { NavigationContext } from 'expo-router/react-navigation';
import { act, type ContextType } from 'react';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { useHlBook } from './book/useHlBook';
import { useHlCandles } from './candles/useHlCandles';
import { acquireLiveMark } from './market';
import { useLiveMark } from './prices/useLiveMarks';
import { useRowLiveMark } from './prices/useRowPrices';
import { ScreenHoldProvider } from './screen/ScreenHoldProvider';
import { fakeBrowserVenue } from './testing/fakeBrowserVenue';

const venue = fakeBrowserVenue();
const { pass, say } = venue;

const mark = (coin: string, markPx: string) => ({ coin, ctx: { markPx } });
const level = (price: number) => ({ px: String(price), sz: '1' });

test('in a list of 300 rows one price moves: one row is drawn again', async () => {
  const drawn: string[] = [];
  function Row({ coin }: { coin: string }) {
    const price = useRowLiveMark(coin);
    drawn.push(coin);
    return <span>{price}</span>;
  }
  const coins = Array.from({ length: 300 }, (_, index) => `COIN${index}`);
  coins.slice(0, 24).forEach(acquireLiveMark);
  await render(coins.map((coin) => <Row key={coin} coin={coin} />));
  await pass(0);
  drawn.length = 0;
  say('activeAssetCtx', mark('COIN7', '100'));
  await pass(300);
  expect(drawn).toEqual(['COIN7']);
});

test('two screens with the same market cost one subscription and one candle read', async () => {
  venue.answerWith(({ type }) =>
    type === 'candleSnapshot'
      ? [{ t: 60_000, o: '1', h: '1', l: '1', c: '1', v: '1' }]
      : { levels: [[level(99)], [level(101)]] },
  );
  function Screen() {
    useHlBook('BTC', { priority: 'essential' });
    return useHlCandles('BTC', '1m').candles.length;
  }
  await render(
    <>
      <Screen />
      <Screen />
    </>,
  );
  await pass(500);
  expect(venue.reads('candleSnapshot')).toHaveLength(1);
  expect(venue.subscriptions('candle')).toHaveLength(1);
  expect(venue.subscriptions('bbo')).toHaveLength(1);
});

test('a screen behind another tab is not drawn; back in front it shows the newest price', async () => {
  const navigation = fakeNavigation();
  let draws = 0;
  function Price() {
    const price = useLiveMark('SOL');
    draws += 1;
    return <span role="status">{price}</span>;
  }
  const screen = await render(
    <NavigationContext value={navigation.context}>
      <ScreenHoldProvider>
        <Price />
      </ScreenHoldProvider>
    </NavigationContext>,
  );
  await pass(0);
  const move = async (price: string) => {
    say('activeAssetCtx', mark('SOL', price));
    await pass(300);
  };
  await move('1');
  expect(screen.container.textContent).toBe('1');

  act(() => navigation.turnTo(false));
  draws = 0;
  await move('2');
  await move('3');
  expect([draws, screen.container.textContent]).toEqual([0, '1']);
  act(() => navigation.turnTo(true));
  expect(screen.container.textContent).toBe('3');
});

test('after a change of market not one frame shows the old book under the new name', async () => {
  const frames: string[] = [];
  function Book({ coin }: { coin: string }) {
    const book = useHlBook(coin);
    frames.push(`${coin} ${book?.bids[0]?.price ?? 'nothing'}`);
    return null;
  }
  const bookOf = (coin: string, price: number) =>
    say('l2Book', { coin, levels: [[level(price)], [level(price + 1)]] });
  const screen = await render(<Book coin="BTC" />);
  bookOf('BTC', 97_000);
  await pass(100);
  await screen.rerender(<Book coin="ETH" />);
  bookOf('BTC', 97_001);
  bookOf('ETH', 3000);
  await pass(100);
  expect([...new Set(frames)]).toEqual(['BTC nothing', 'BTC 97000', 'ETH nothing', 'ETH 3000']);
});

function fakeNavigation() {
  const listeners = new Map<string, () => void>();
  let focused = true;
  const context = {
    isFocused: () => focused,
    addListener(event: string, listener: () => void) {
      listeners.set(event, listener);
      return () => listeners.delete(event);
    },
  };
  return {
    context: context as unknown as ContextType<typeof NavigationContext>,
    turnTo(front: boolean) {
      focused = front;
      listeners.get(front ? 'focus' : 'blur')?.();
    },
  };
}
