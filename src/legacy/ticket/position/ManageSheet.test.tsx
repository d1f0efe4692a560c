import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { invalidate, queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { SAMPLE_POSITION } from '@/core/preview/fixtureRows';
import { answerReads } from '@/core/testing/answerReads';
import { closePosition, type CloseEnding } from '@/positions/exits/closePosition';
import { useStopsChange } from '@/positions/sheets/stops/useStopsChange';
import { press, stage, until } from '@/ui/testStage';
import { QUIET_ACCOUNT, sentOrder } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { ManageSheet } from './ManageSheet';

vi.mock('@/positions/exits/closePosition');
vi.mock('@/positions/sheets/stops/useStopsChange');

const venue = fakeBrowserVenue();
const LONG = { ...SAMPLE_POSITION, id: '7', symbol: 'ETH', side: 'long' };

beforeEach(() => queryClient.clear());

async function open(position: object, frontendOpenOrders: unknown[] = []) {
  const onClose = vi.fn();
  answerReads({ '/v1/positions': [position] }, []);
  const answers: Record<string, unknown> = { ...QUIET_ACCOUNT, frontendOpenOrders };
  venue.answerWith(({ type }) => answers[String(type)] ?? []);
  await stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <ManageSheet open positionId={LONG.id} onClose={onClose} />
      </AppQueryProvider>
    </AuthContext>,
  );
  await venue.pass(5000);
  return onClose;
}

test('the button for a long does not close the short that it has turned into', async () => {
  const onClose = await open(LONG);
  await press(page.getByRole('button', { name: 'Close', exact: true }));
  const close = page.getByRole('button', { name: 'Close position' });
  expect(close.query()).not.toBeNull();
  expect(onClose).not.toHaveBeenCalled();

  answerReads({ '/v1/positions': [{ ...LONG, side: 'short' }] }, []);
  invalidate(queryKeys.positions);
  await until(() => expect(onClose).toHaveBeenCalledOnce());
  expect(close.query()).toBeNull();
});

const armed = sentOrder({
  coin: 'ETH',
  side: 'A',
  orderType: 'Take Profit Market',
  triggerPx: '140',
  isTrigger: true,
  reduceOnly: true,
  isPositionTpsl: true,
});

test('a stop that the venue no longer holds is not shown as one', async () => {
  await open({ ...LONG, takeProfit: '130', stopLoss: '80' }, [armed]);
  await until(() => expect(page.getByText('$140.00').query()).not.toBeNull());
  expect(page.getByText('$130.00').query()).toBeNull();
  expect(page.getByText('$80.00').query()).toBeNull();
});

test.each([
  ['is armed', { previousTakeProfit: '140.001' }, false],
  ['is not armed beside another', { previousTakeProfit: '140', previousStopLoss: '80' }, true],
  ['is not armed, where one of the other kind is', { previousStopLoss: '140' }, true],
])('a saved stop %s, whatever the backend believes', async (_, saved, isMissing) => {
  await open({ ...LONG, ...saved, stopsNeedConfirmation: true }, [armed]);
  await until(() => {
    expect(page.getByText('$140.00').query()).not.toBeNull();
    expect(page.getByText('NOT ARMED').query() !== null).toBe(isMissing);
  });
});

const tab = (name: string) => press(page.getByRole('button', { name, exact: true }));

test.each([
  ['the menu', 'Close'],
  ['another tab', 'Edit position'],
])('whoever goes on to %s reads there that the position was not closed', async (_, next) => {
  let end!: (ending: CloseEnding) => void;
  vi.mocked(closePosition).mockReturnValue(new Promise((resolve) => (end = resolve)));
  await open(LONG);
  await tab('Close');
  await press(page.getByRole('button', { name: 'Close position' }));
  await tab(next);
  await act(async () => end({ failure: 'Nobody buys.' }));
  expect(page.getByRole('alert').element().textContent).toBe('Close · Nobody buys.');
});

test('a change of stops asks and tells in a dialog once its tab has gone', async () => {
  let steps!: Parameters<ReturnType<typeof useStopsChange>>[1];
  vi.mocked(useStopsChange).mockReturnValue((_, own) => {
    steps = own;
    return new Promise(() => {});
  });
  await open(LONG);
  await tab('Change TP/SL');
  const box = page.getByLabelText('Stop loss');
  await until(() => expect(box.query()).not.toBeNull());
  await box.fill('80');
  await press(page.getByRole('button', { name: 'Update TP/SL' }));
  await tab('Edit position');
  expect(steps.onTrouble!('The old one has gone.')).toBeUndefined();
  expect(steps.confirmBeyondLiq!(79)).toBeUndefined();
});
