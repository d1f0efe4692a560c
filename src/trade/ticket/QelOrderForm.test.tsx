import { act } from 'react';
import { View } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent, type Locator } from 'vitest/browser';
import { create } from 'zustand';
import { press, stage, takePictures, until } from '@/ui/testStage';
import { qel } from '@/ui/tokens';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { DEFAULT_ORDER_UNIT_PREFS, useOrderUnitPrefs } from './amount/orderUnitPrefs';
import type { OrderFormProps } from './orderFormProps';
import { QelOrderForm } from './QelOrderForm';
import { useOrderTicket } from './useOrderTicket';

vi.mock('./useOrderTicket', { spy: true });

const venue = fakeBrowserVenue();
const onSubmit = vi.fn<OrderFormProps['onSubmit']>();
beforeEach(() => {
  onSubmit.mockReset();
  useOrderUnitPrefs.setState(DEFAULT_ORDER_UNIT_PREFS);
});

const useHostProps = create<Partial<OrderFormProps>>(() => ({}));
const host = (props: Partial<OrderFormProps>) => act(() => useHostProps.setState(props));

/** As in the terminal: beside the book, and with a new position record at every drawing. */
function Terminal() {
  const props = useHostProps();
  return (
    <View style={{ flexDirection: 'row', gap: 10, padding: 12 }}>
      <View style={{ flex: 57 }}>
        <QelOrderForm
          symbol="BTC"
          coin="BTC"
          szDecimals={5}
          leverage={10}
          avbl={1234.56}
          onSubmit={onSubmit}
          {...props}
          position={props.position && { ...props.position }}
        />
      </View>
      <View style={{ flex: 43, backgroundColor: qel.card }} />
    </View>
  );
}

async function show(props: Partial<OrderFormProps> = {}) {
  useHostProps.setState(props, true);
  await act(() => stage(<Terminal />));
  await trade('97123');
}

let tid = 0;
async function trade(px: string) {
  venue.say('trades', [{ coin: 'BTC', px, sz: '1', side: 'B', time: Date.now(), tid: ++tid }]);
  await venue.pass(50);
}

const button = (name: string) => page.getByRole('button', { name, exact: true });
const buy = button('Buy/Long');
const sell = button('Sell/Short');
const check = (name: string) => page.getByRole('checkbox', { name });
const box = (name: string) => page.getByRole('textbox', { name });
const type = (name: string, text: string) => act(() => box(name).fill(text));

/** In the sheet that this button opens. */
async function choose(opener: string, choice: string, picture?: string) {
  await press(button(opener));
  const entry = page.getByRole('radio', { name: choice, exact: true });
  await atRest(entry);
  if (picture) await takePictures(picture);
  await press(entry);
  await until(() => expect(entry.query()).toBeNull());
}

/** On the screen, and no longer sliding in. */
async function atRest(element: Locator) {
  let last = NaN;
  await until(() => {
    const { top, bottom } = element.element().getBoundingClientRect();
    const moved = top - last;
    last = top;
    expect([moved, bottom <= window.innerHeight]).toEqual([0, true]);
  });
}

test('a market order: what is tapped is what was entered', async () => {
  await show();
  await type('Amount', '100');
  await takePictures('market');
  await press(buy);
  expect(onSubmit).toHaveBeenCalledWith('long', {
    type: 'Market',
    limitPx: 0,
    notionalUsdc: 100,
    costUsdc: 10,
    reduceOnly: false,
  });
  host({ busy: true });
  await expect.element(buy).toHaveAttribute('aria-busy', 'true');
  await expect.element(sell).toBeDisabled();
  await takePictures('placing');
  host({ busy: false, resetNonce: 1 });
  await expect.element(box('Amount')).toHaveValue('');
});

test('what the chosen type does is told from the ticket, and from the list of types', async () => {
  await show();
  const explain = button('Order type details');
  const drawing = page.getByRole('img', { name: 'Market order illustration' });
  await press(explain);
  await atRest(drawing);
  await act(() => userEvent.keyboard('{Escape}'));
  await until(() => expect(drawing.query()).toBeNull());

  await press(button('Market'));
  const inList = page.getByRole('dialog').getByRole('button', { name: 'Order type details' });
  await atRest(inList);
  await press(inList);
  await atRest(drawing);
  expect(page.getByRole('radio', { name: 'Conditional' }).query()).toBeNull();
});

test('a limit order starts at the market’s price and keeps the one that was typed', async () => {
  await show();
  await choose('Market', 'Limit', 'types');
  await expect.element(box('Price (USDC)')).toHaveValue('97123');
  await type('Price (USDC)', '96000.75');
  await trade('97200');
  await expect.element(box('Price (USDC)')).toHaveValue('96000');
  await type('Amount', '50%');
  await press(check('TP/SL'));
  await type('TP Trigger', '99000');
  await takePictures('limit');
  await press(sell);
  const order = { type: 'Limit', limitPx: 96_000, notionalUsdc: 6172, tpPx: 99_000 };
  expect(onSubmit).toHaveBeenCalledWith('short', expect.objectContaining(order));
});

test('nothing moves under the finger while an amount is typed', async () => {
  await show();
  const { top } = buy.element().getBoundingClientRect();
  await type('Amount', '1');
  await expect.element(page.getByText('Minimum order value is 10 USDC.')).toBeVisible();
  expect(buy.element().getBoundingClientRect().top).toBe(top);
});

test('every fault is red, says why, and holds the order', async () => {
  await show();
  await type('Amount', '5');
  await press(check('Slippage Tolerance'));
  await type('Slippage Tolerance', '7');
  await press(check('TP/SL'));
  await type('SL Trigger', '0');
  await takePictures('faults');
  await expect.element(page.getByText('Minimum order value is 10 USDC.')).toBeVisible();
  await expect.element(page.getByText('Max 5% — this order will use 5%.')).toBeVisible();
  await expect.element(page.getByText('Enter a valid stop-loss price.')).toBeVisible();
  await expect.element(buy).toBeDisabled();
  await type('SL Trigger', '');
  await type('Amount', '50');
  await expect.element(buy).toBeEnabled();
});

test('a conditional order in coins', async () => {
  await show();
  venue.say('activeAssetCtx', { coin: 'BTC', ctx: { markPx: '97100' } });
  await venue.pass(300);
  await choose('Market', 'Conditional');
  await choose('Amount unit USDC', 'BTC', 'units');
  await type('Stop (USDC)', '97100');
  await expect.element(page.getByText('Stop price must differ from the mark price.')).toBeVisible();
  await type('Stop (USDC)', '98000');
  await choose('Execution Limit', 'Market');
  await type('Amount', '0,5');
  await takePictures('conditional');
  await press(buy);
  expect(onSubmit.mock.lastCall?.[1]).toMatchObject({
    sizeCoin: 0.5,
    trigger: { triggerPx: '98000', exec: 'market', markPx: 97_100, markAt: expect.any(Number) },
  });
});

test('a TWAP is reviewed first, and belongs to its market', async () => {
  await show({ pickedType: { type: 'TWAP', nonce: 1 } });
  await expect.element(buy).toBeDisabled(); // for want of a time
  await press(button('30m'));
  await press(buy);
  await expect.element(page.getByText('Enter an amount.')).toBeVisible();
  await type('Amount', '99');
  await expect.element(page.getByText(/^Minimum total size is 100 USDC ≈ /)).toBeVisible();
  await type('Amount', '500');
  await expect.element(page.getByText('Enter an amount.')).not.toBeInTheDocument();

  await press(buy);
  const confirm = button('Confirm Buy');
  await atRest(confirm);
  host({ symbol: 'ETH', coin: 'ETH' });
  await until(() => expect(confirm.query()).toBeNull());
  expect(onSubmit).not.toHaveBeenCalled();

  host({ symbol: 'BTC', coin: 'BTC' });
  await trade('97123');
  await type('Amount', '500');
  await press(button('30m'));
  await press(buy);
  await atRest(confirm);
  await venue.pass(300);
  await press(confirm);
  expect(onSubmit).toHaveBeenCalledExactlyOnceWith('long', {
    type: 'TWAP',
    symbol: 'BTC',
    limitPx: 0,
    notionalUsdc: 500,
    costUsdc: 50,
    sizeCoin: 0.00515,
    reduceOnly: false,
    twapMinutes: 30,
  });
  host({ twapChecking: true });
  await expect.element(button('Checking…').first()).toBeDisabled();
});

test('a price of the book is gone once it is too old, though nobody says so', async () => {
  let price: number | null = 97_001;
  await show({ resolveBboPrice: () => price, subscribeBbo: () => () => {} });
  await choose('Market', 'Limit');
  await press(page.getByRole('switch', { name: 'BBO' }));
  await choose('Counterparty 1', 'Queue 1', 'bbo');
  await expect.element(buy).toBeEnabled();
  price = null;
  await venue.pass(1000);
  await expect.element(buy).toBeDisabled();
});

test('what reduces a long is sold, up to all of it', async () => {
  await show({ position: { size: 0.5, side: 'long' }, onAddFunds: () => {} });
  await press(check('Reduce Only'));
  await type('Amount', '100%');
  await takePictures('reduce-only');
  await press(sell);
  expect(onSubmit.mock.lastCall?.[1]).toMatchObject({ reduceOnly: true, sizeCoin: 0.5 });
});

test('it is drawn for a new price, not for the book or the same price again', async () => {
  await show({ position: { size: 0.5, side: 'long' } });
  const drawn = vi.mocked(useOrderTicket).mock.calls;
  drawn.length = 0;
  for (let i = 0; i < 100; i++) {
    venue.say('bbo', {
      coin: 'BTC',
      time: i + 1,
      bbo: [{ px: String(97_000 + i), sz: '1' }, null],
    });
    host({});
  }
  await trade('97123');
  venue.say('activeAssetCtx', { coin: 'BTC', ctx: { markPx: '97130' } });
  await venue.pass(300);
  expect(drawn).toHaveLength(0);
  await trade('97124');
  expect(drawn).toHaveLength(1);
});
