import { act } from 'react';
import { View } from 'react-native';
import { beforeEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { stage, takePictures } from '@/ui/testStage';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { SpotHoldingsSection } from './SpotHoldingsSection';
import { SpotUsdcSplit } from './SpotUsdcSplit';

const venue = fakeBrowserVenue();

const token = (index: number, name: string) => ({ index, name, szDecimals: 2, fullName: null });
const MARKETS = [
  {
    tokens: [token(0, 'USDC'), token(150, 'HYPE'), token(197, 'UBTC'), token(9, 'DUST')],
    universe: [
      { index: 107, name: '@107', tokens: [150, 0] },
      { index: 142, name: '@142', tokens: [197, 0] },
    ],
  },
  ['@107', '@142'].map((coin) => ({
    coin,
    markPx: '25',
    midPx: '25',
    prevDayPx: '24',
    dayNtlVlm: '1',
  })),
];
const balance = (index: number, coin: string, total: string, entryNtl: string) => ({
  coin,
  token: index,
  total,
  hold: '0',
  entryNtl,
});
const balances = (hype: string) => ({
  balances: [
    balance(0, 'USDC', '1234.5', '0'),
    balance(150, 'HYPE', hype, '40'),
    balance(197, 'UBTC', '1', '30'),
  ],
});

beforeEach(() => queryClient.clear());

const show = (hidden: boolean) =>
  stage(
    <AppQueryProvider>
      <View style={{ padding: 12 }}>
        <SpotUsdcSplit
          walletAddress="0xA"
          futuresBalance={250}
          hidden={hidden}
          onTransfer={() => {}}
        />
        <SpotHoldingsSection walletAddress="0xA" hidden={hidden} />
      </View>
    </AppQueryProvider>,
  );

test('what is held is told of by the venue, and an older answer does not undo it', async () => {
  let answerLate = () => {};
  venue.answerWith(({ type }) => {
    if (type !== 'spotClearinghouseState') return MARKETS;
    return new Promise((resolve) => {
      answerLate = () => resolve(balances('2'));
    });
  });
  await act(() => show(false));
  await venue.pass(500);
  const text = () => document.body.innerText;
  expect(text()).not.toContain('HYPE');
  venue.say('spotState', { user: '0xa', spotState: balances('4') });
  await venue.pass(100);
  answerLate();
  await venue.pass(500);
  expect(text()).toContain('1,234.50');
  expect(text()).toContain('+60.00 (+150.00%)');
  expect(text()).toContain('−5.00 (−16.67%)');
  await takePictures('holdings');
});

test('hidden figures are hidden in each place, and cannot be shared', async () => {
  venue.answerWith(({ type }) => (type === 'spotClearinghouseState' ? balances('4') : MARKETS));
  await act(() => show(true));
  await venue.pass(1000);
  await expect.element(page.getByRole('button', { name: 'Open HYPE' })).toBeVisible();
  expect(document.body.innerText).not.toMatch(/\d\.\d/);
  expect(page.getByRole('button', { name: 'Share PNL card' }).query()).toBeNull();
});
