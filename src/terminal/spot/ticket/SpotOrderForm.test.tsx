import { act } from 'react';
import { View } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { create } from 'zustand';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import { picture, stage, takePictures, until } from '@/ui/testStage';
import { qel } from '@/ui/tokens';
import { useHlBboRef } from '@/venue/book/useHlBboRef';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import type { SpotFunds } from './spotFunds';
import { SpotOrderForm } from './SpotOrderForm';
import { useSpotTicket, type SpotTicketProps } from './useSpotTicket';

vi.mock('./useSpotTicket', { spy: true });

const venue = fakeBrowserVenue();
const onSubmit = vi.fn<SpotTicketProps['onSubmit']>();
const onRefuse = vi.fn<SpotTicketProps['onRefuse']>();

const HYPE = {
  index: 107,
  wireCoin: '@107',
  displayName: 'HYPE',
  quoteSymbol: 'USDC',
  szDecimals: 2,
  midPx: 25,
  markPx: 25,
} as SpotMarket;

const FUNDS: SpotFunds = {
  balancesKnown: true,
  quoteAvailable: '1000.009',
  baseAvailable: '3.999',
  isOld: false,
  trouble: null,
  isProvisional: false,
  hasMoreInPerps: false,
};

const nothing = () => {};
const PROPS = {
  market: HYPE,
  funds: FUNDS,
  fees: { taker: 0.0007, maker: 0.0004 },
  builderTenthsBps: 50,
  pickedPrice: null,
  resetNonce: 0,
  busy: false,
  onSubmit,
  onRefuse,
  resolveBboPrice: () => 24.5,
  subscribeBbo: () => nothing,
  onBboActive: nothing,
  onSliderDragging: nothing,
};
const useHost = create<Partial<SpotTicketProps>>(() => ({}));
const host = (props: Partial<SpotTicketProps>) => act(() => useHost.setState(props));

/** As wide as beside the book. */
function Terminal() {
  const props = { ...PROPS, ...useHost() };
  const best = useHlBboRef(props.market.wireCoin);
  return (
    <View style={{ flexDirection: 'row', gap: 12, padding: 12 }}>
      <View style={{ flex: 1 }}>
        <SpotOrderForm {...props} best={best} />
      </View>
      <View style={{ width: '38%', backgroundColor: qel.card }} />
    </View>
  );
}

beforeEach(() => {
  onSubmit.mockReset();
  onRefuse.mockReset();
  useHost.setState({}, true);
});

const button = (name: string) => page.getByRole('button', { name, exact: true });
const box = (name: string) => page.getByRole('textbox', { name, exact: true });
const level = (px: string, sz = '1') => ({ px, sz, n: 1 });

async function show(props: Partial<SpotTicketProps> = {}) {
  useHost.setState(props, true);
  await act(() => stage(<Terminal />));
  await quote('24.99', '25.01');
}

async function quote(bid: string, ask: string, sz = '1', coin = '@107') {
  venue.say('bbo', { coin, time: Date.now(), bbo: [level(bid, sz), level(ask, sz)] });
  await venue.pass(50);
}

const type = (name: string, text: string) => act(() => box(name).fill(text));
const tap = (name: string) => act(() => button(name).click());
/** In the sheet that this button opens. It may still be on its way up. */
async function choose(opener: string, choice: string) {
  await tap(opener);
  await venue.pass(500);
  const entry = page.getByRole('radio', { name: choice, exact: true });
  await act(() => (entry.element() as HTMLElement).click());
  await until(() => expect(entry.query()).toBeNull());
}
const chooseLimit = () => choose('Market', 'Limit');

test('a changing book draws nothing while its best price stays', async () => {
  await show();
  await type('Total (USDC)', '100');
  vi.mocked(useSpotTicket).mockClear();
  for (let size = 1; size <= 100; size++) {
    venue.say('l2Book', {
      coin: '@107',
      time: Date.now(),
      levels: [[level('24.99', String(size))], [level('25.01', String(size))]],
    });
    await quote('24.99', '25.01', String(size));
  }
  expect(useSpotTicket).not.toHaveBeenCalled();
  await quote('24.99', '25.02');
  expect(useSpotTicket).toHaveBeenCalled();
});

test('an order is made from the prices at the tap, and what was typed stays until it is placed', async () => {
  await show();
  await tap('Buy HYPE');
  expect(onRefuse.mock.lastCall![0]).toMatchObject({ code: 'spotTrade.sizeEmpty' });
  await type('Total (USDC)', '100');
  await quote('19.99', '20');
  await tap('Buy HYPE');
  expect(onSubmit.mock.lastCall![0]).toMatchObject({ price: '21', size: '4.76', ioc: false });
  await expect.element(box('Total (USDC)')).toHaveValue('100');
  await host({ resetNonce: 1 });
  await expect.element(box('Total (USDC)')).toHaveValue('');
});

test('the first price option rests, until it is chosen by its name', async () => {
  await show();
  await chooseLimit();
  await type('Amount (HYPE)', '2');
  await act(() => page.getByRole('switch', { name: 'BBO' }).click());
  await tap('Buy HYPE');
  expect(onSubmit.mock.lastCall![0]).toMatchObject({ price: '24.5', ioc: false });
  await choose('Counterparty 1', 'Counterparty 1');
  await tap('Buy HYPE');
  expect(onSubmit.mock.lastCall![0]).toMatchObject({ ioc: true });
  await act(() => page.getByRole('switch', { name: 'BBO' }).click());
  await act(() => page.getByRole('switch', { name: 'BBO' }).click());
  await tap('Buy HYPE');
  expect(onSubmit.mock.lastCall![0]).toMatchObject({ ioc: false });
});

test('a sale at a limit tells of the total that it was entered by', async () => {
  await show({ funds: { ...FUNDS, baseAvailable: '500' } });
  await chooseLimit();
  await act(() => page.getByRole('radio', { name: 'Sell' }).click());
  await type('Price (USDC)', '5');
  await type('Total (USDC)', '100');
  await tap('Sell HYPE');
  expect(onSubmit.mock.lastCall![0]).toMatchObject({ price: '5', size: '20', total: '100' });
  await type('Amount (HYPE)', '21');
  await tap('Sell HYPE');
  expect(onSubmit.mock.lastCall![0]).not.toHaveProperty('total');
});

test('price and amount do not follow to another pair', async () => {
  await show();
  await chooseLimit();
  await expect.element(box('Price (USDC)')).toHaveValue('25.000');
  await type('Price (USDC)', '24.12345');
  await expect.element(box('Price (USDC)')).toHaveValue('24.123');
  await type('Amount (HYPE)', '2');
  await host({ market: { ...HYPE, index: 1, wireCoin: '@1', displayName: 'PURR', midPx: 0.1234 } });
  await venue.pass(50);
  await expect.element(box('Price (USDC)')).toHaveValue('0.12340');
  await expect.element(box('Amount (PURR)')).toHaveValue('');
});

test('what may not be sent tells why, and has no button', async () => {
  await show({ funds: { ...FUNDS, balancesKnown: false, trouble: 'unread' } });
  await expect.element(button('Buy HYPE')).toBeDisabled();
  await expect.element(page.getByText(/Couldn't check your balance/)).toBeVisible();
  await host({ funds: { ...FUNDS, quoteAvailable: '9.999' } });
  await expect.element(page.getByText('9.99 USDC')).toBeVisible(); // cut, not rounded
  await type('Total (USDC)', '50');
  await expect.element(page.getByText('Insufficient USDC balance.')).toBeVisible();
});

test('whoever has too little here, and more in Perps, is led there', async () => {
  const onTransfer = vi.fn();
  const funds = { ...FUNDS, quoteAvailable: '50', hasMoreInPerps: true };
  await show({ funds, onTransfer });
  expect(button('Transfer USDC from Perps').query()).toBeNull();
  await type('Total (USDC)', '60');
  await tap('Transfer USDC from Perps');
  expect(onTransfer).toHaveBeenCalledOnce();
  // Once the order waits for a wallet app, that is what matters.
  await host({ busy: true, busyReason: 'Approve in MetaMask' });
  await expect.element(page.getByText('Approve in MetaMask')).toBeVisible();
  expect(button('Transfer USDC from Perps').query()).toBeNull();
});

test('the fee of a sale at market is reckoned by the price it will meet, not by the worst', async () => {
  await show({ fees: { taker: 0.001, maker: 0 }, builderTenthsBps: 0 });
  await act(() => page.getByRole('radio', { name: 'Sell' }).click());
  await type('Total (USDC)', '75');
  // 3 HYPE at 24.99
  await expect.element(page.getByText('0.07497 USDC')).toBeVisible();
});

picture('long names and small prices have their place', async () => {
  const market = {
    ...HYPE,
    index: 2,
    wireCoin: '@2',
    displayName: 'LONGNAMEDX',
    szDecimals: 0,
    midPx: 0.00001235,
    markPx: 0.00001235,
  };
  await show({ market, funds: { ...FUNDS, baseAvailable: '123456789' } });
  await quote('0.00001234', '0.00001236', '1', '@2');
  await takePictures('spot-market');
  await chooseLimit();
  await type('Amount (LONGNAMEDX)', '5');
  await takePictures('spot-limit');
});
