import { QueryClientProvider } from '@tanstack/react-query';
import { useLayoutEffect } from 'react';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { queryClient } from '@/core/cache/queryClient';
import { until } from '@/ui/testStage';
import { useVenueTriggerOrders } from '../orders/useVenueTriggerOrders';
import {
  QUIET_ACCOUNT,
  sentClearinghouse,
  sentOrder,
  sentPosition,
} from '../testing/accountAnswers';
import { useHlUnifiedMargin } from './balances/useHlUnifiedMargin';
import { useVenuePositionMeta } from './useVenuePositionMeta';

type Request = Record<string, string>;

const ANN = '0xA';
const BOB = '0xB';

/** Ann owns BTC, Bob owns ETH; all of it is worth what its owner is. */
const answerOf = ({ type, user }: Request) => {
  const coin = user === ANN ? 'BTC' : 'ETH';
  if (type === 'clearinghouseState') {
    return sentClearinghouse([sentPosition({ coin })], {
      withdrawable: user === ANN ? '111' : '222',
    });
  }
  return type === 'frontendOpenOrders' ? [sentOrder({ coin })] : QUIET_ACCOUNT[type!];
};

const shown: string[] = [];

function Account({ wallet }: { wallet: string }) {
  const { balances } = useHlUnifiedMargin(wallet, []);
  const positions = useVenuePositionMeta(wallet, []);
  const { basicRows } = useVenueTriggerOrders(wallet, [], true);
  const text = [
    wallet,
    balances.available,
    ...positions.keys(),
    ...basicRows.map(({ coin }) => `${coin} order`),
  ].join(' ');
  useLayoutEffect(() => void shown.push(text));
  return <p>{text}</p>;
}

test('nothing of one user is shown under the next, whenever it arrives', async () => {
  vi.useFakeTimers();
  const waiting: (() => void)[] = [];
  let isSlow = false;
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    const request = JSON.parse(body) as Request;
    if (isSlow) await new Promise<void>((resolve) => waiting.push(resolve));
    return Response.json(answerOf(request));
  });
  const screenOf = (wallet: string) => (
    <QueryClientProvider client={queryClient}>
      <Account wallet={wallet} />
    </QueryClientProvider>
  );

  const screen = await render(screenOf(ANN));
  const shows = (text: string) =>
    until(() => expect(screen.getByText(text).query()).not.toBeNull());
  await shows('0xA 111 BTC BTC order');
  isSlow = true;
  await screen.rerender(screenOf(BOB));
  await screen.rerender(screenOf(ANN));
  await screen.rerender(screenOf(BOB));
  // The calm pace at which an account is read again.
  await vi.advanceTimersByTimeAsync(10_000);
  await until(() => expect(waiting.length).toBeGreaterThan(6));
  isSlow = false;
  waiting.forEach((answer) => answer());
  await shows('0xB 222 ETH ETH order');

  expect(shown.filter((text) => text.startsWith(BOB) && /111|BTC/.test(text))).toEqual([]);
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
