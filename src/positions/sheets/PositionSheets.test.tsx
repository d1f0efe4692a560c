import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { fetchHealth } from '@/core/backend/health';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { answerReads } from '@/core/testing/answerReads';
import { InputBox } from '@/ui/controls/InputBox';
import { QelSlider } from '@/ui/controls/QelSlider';
import { press, stage, until } from '@/ui/testStage';
import {
  QUIET_ACCOUNT,
  sentClearinghouse,
  sentOrder,
  sentPosition,
} from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { positionRowFromVenueMeta } from '../actions/positionRows';
import type { PositionSheet } from '../actions/sheetTargets';
import { PositionSheets } from './PositionSheets';

vi.mock('@/core/backend/health', { spy: true });
vi.mock('@/ui/controls/InputBox', { spy: true });
vi.mock('@/ui/controls/QelSlider', { spy: true });

const venue = fakeBrowserVenue();
const meta = {
  coin: 'ETH',
  isolated: true,
  leverage: 10,
  marginUsed: 300,
  positionValue: 3000,
  szi: 1,
  entryPx: 3000,
  unrealizedPnl: 0,
};
const row = positionRowFromVenueMeta(meta, 'ETH')!;
const list = { positions: [{ row, isClosing: false }], figures: new Map([['ETH', meta]]) };
const markets = new Map([['ETH', { symbol: 'ETH', szDecimals: 4 }]]);

const dismiss = vi.fn();
const close = vi.fn();

const host = (sheet: PositionSheet | null, shown = list) => (
  <AuthContext value={signedInUser}>
    <AppQueryProvider>
      <PositionSheets
        targets={{
          shown: sheet ? { [sheet]: { ...row, opening: 1 } } : {},
          open: () => {},
          dismiss,
        }}
        list={shown}
        markets={markets}
        onClose={close}
        say={() => {}}
      />
    </AppQueryProvider>
  </AuthContext>
);

// Those of the user run as long as the session: the fills that were read once are kept up by them.
const marketFeeds = () => venue.openSubscriptions().filter((feed) => !feed.includes('"user"'));
const mark = (px: string) =>
  venue.say('activeAssetCtx', { coin: 'ETH', ctx: { markPx: px, midPx: px, prevDayPx: '1' } });

beforeEach(() => {
  dismiss.mockClear();
  answerReads({}, []);
  venue.answerWith(({ type }) => QUIET_ACCOUNT[String(type)] ?? []);
});

test.each(['tpsl', 'close', 'pnl', 'margin'] as const)(
  'the %s sheet holds nothing once it is shut',
  async (sheet) => {
    const screen = await stage(host(null));
    await venue.pass(1000);
    const before = marketFeeds();
    await screen.rerender(host(sheet));
    await until(() => expect(page.getByRole('dialog').query()).not.toBeNull());
    await venue.pass(1000);
    const feeds = marketFeeds().filter((feed) => !before.includes(feed));
    expect(feeds.join().includes('activeAssetCtx')).toBe(sheet !== 'margin');
    await screen.rerender(host(null));
    await venue.pass(60_000);
    expect(page.getByRole('dialog').query()).toBeNull();
    expect(marketFeeds()).toEqual(before);
    expect(venue.reads('userFills').length).toBeLessThanOrEqual(1);
  },
);

test.each(['tpsl', 'close'] as const)(
  'a price that moves leaves the boxes of the %s sheet alone',
  async (sheet) => {
    await stage(host(sheet));
    await venue.pass(1000);
    mark('3000');
    await venue.pass(1000);
    vi.clearAllMocks();
    mark('3100');
    await venue.pass(1000);
    expect(page.getByText('3,100.0').query()).not.toBeNull();
    expect(InputBox).not.toHaveBeenCalled();
    expect(QelSlider).not.toHaveBeenCalled();
  },
);

test('a price typed into the close sheet keeps all its digits', async () => {
  await stage(host('close'));
  await venue.pass(1000);
  mark('3000');
  await venue.pass(1000);
  await press(page.getByRole('radio', { name: 'Limit' }));
  const price = page.getByRole('textbox', { name: 'Price' });
  (price.element() as HTMLElement).focus();
  await venue.pass(100);
  for (const key of '3125') {
    await userEvent.keyboard(key);
    await venue.pass(100);
  }
  expect((price.element() as HTMLInputElement).value).toBe('3125');
});

test('an amount typed for all of a position is the most that its order closes', async () => {
  await stage(host('close'));
  await venue.pass(1000);
  mark('3000');
  await venue.pass(1000);
  await page.getByRole('textbox', { name: 'Amount' }).fill('1');
  await press(page.getByRole('button', { name: 'Confirm' }));
  expect(close).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ part: null, atMost: 1 }));
});

const takeProfit = sentOrder({
  coin: 'ETH',
  side: 'A',
  orderType: 'Take Profit Market',
  triggerPx: '4000',
  isTrigger: true,
  reduceOnly: true,
  isPositionTpsl: true,
});
const WITH_TAKE_PROFIT: typeof QUIET_ACCOUNT = {
  ...QUIET_ACCOUNT,
  frontendOpenOrders: [takeProfit],
};

test('a stop for a part of the position says for how much', async () => {
  const partly = { ...takeProfit, sz: '0.08', isPositionTpsl: false };
  const answers: typeof QUIET_ACCOUNT = { ...QUIET_ACCOUNT, frontendOpenOrders: [partly] };
  venue.answerWith(({ type }) => answers[String(type)] ?? []);
  await stage(host('tpsl'));
  await venue.pass(1000);
  expect(
    page.getByText(/Take Profit Market order to close this position \(8%\)/).query(),
  ).not.toBeNull();
});

test('why a stop was not changed stands in its sheet until another price is typed', async () => {
  venue.answerWith(({ type }) => WITH_TAKE_PROFIT[String(type)] ?? []);
  await stage(host('tpsl'));
  await venue.pass(1000);
  mark('3000');
  await venue.pass(1000);
  const type = (px: string) =>
    act(() => page.getByRole('textbox', { name: 'TP Trigger' }).fill(px));
  const refusal = () => page.getByText(/Nothing was sent/).query();
  await type('4500');
  // The backend is silent here.
  await press(page.getByRole('button', { name: 'Confirm' }));
  await until(() => expect(refusal()).not.toBeNull());
  expect(dismiss).not.toHaveBeenCalled();
  await type('5000');
  expect(refusal()).toBeNull();
});

test('a stop that the price has passed unheard is refused before the old one goes', async () => {
  const position = sentPosition({ coin: 'ETH', szi: '1', positionValue: '4600' });
  const clearinghouseState = sentClearinghouse([position]);
  venue.answerWith(({ type }) =>
    type === 'clearinghouseState' ? clearinghouseState : (WITH_TAKE_PROFIT[String(type)] ?? []),
  );
  vi.mocked(fetchHealth).mockResolvedValueOnce(true);
  await stage(host('tpsl'));
  await venue.pass(1000);
  mark('3000');
  await venue.pass(5000);
  await act(() => page.getByRole('textbox', { name: 'TP Trigger' }).fill('4500'));
  await press(page.getByRole('button', { name: 'Confirm' }));
  await venue.pass(1000);
  expect(page.getByText(/higher than Mark/).query()).not.toBeNull();
  expect(dismiss).not.toHaveBeenCalled();
});

test('a sheet stays while lists leave out a position that the venue has, with what was entered', async () => {
  const screen = await stage(host('close'));
  await venue.pass(1000);
  const amount = page.getByRole('textbox', { name: 'Amount' });
  await act(() => amount.fill('0.4'));
  await screen.rerender(host('close', { ...list, positions: [] }));
  expect(dismiss).not.toHaveBeenCalled();
  expect((amount.element() as HTMLInputElement).value).toBe('0.4');
  await screen.rerender(host('close', { positions: [], figures: new Map() }));
  expect(dismiss).toHaveBeenCalledWith('close');
});

test('a sheet does not go on with the short that its long has turned into', async () => {
  const screen = await stage(host('close'));
  await until(() => expect(page.getByText('Long 10x').query()).not.toBeNull());
  expect(dismiss).not.toHaveBeenCalled();
  await screen.rerender(
    host('close', { ...list, figures: new Map([['ETH', { ...meta, szi: -1 }]]) }),
  );
  expect(dismiss).toHaveBeenCalledWith('close');
  expect(page.getByText('Short 10x').query()).toBeNull();
});

test('the margin of a position that is cross by now is nobody’s to change', async () => {
  const screen = await stage(host('margin'));
  await venue.pass(1000);
  expect(dismiss).not.toHaveBeenCalled();
  const figures = new Map([['ETH', { ...meta, isolated: false }]]);
  await screen.rerender(host('margin', { ...list, figures }));
  expect(dismiss).toHaveBeenCalledWith('margin');
});
