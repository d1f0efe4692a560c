import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { invalidate, queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { SAMPLE_POSITION } from '@/core/preview/fixtureRows';
import { answerReads } from '@/core/testing/answerReads';
import { press, stage, until } from '@/ui/testStage';
import { QUIET_ACCOUNT, sentOrder } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { ManageSheet } from './ManageSheet';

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

test('a stop that the venue no longer holds is not shown as one', async () => {
  const armed = sentOrder({
    coin: 'ETH',
    side: 'A',
    orderType: 'Take Profit Market',
    triggerPx: '140',
    isTrigger: true,
    reduceOnly: true,
    isPositionTpsl: true,
  });
  await open({ ...LONG, takeProfit: '130', stopLoss: '80' }, [armed]);
  await until(() => expect(page.getByText('$140.00').query()).not.toBeNull());
  expect(page.getByText('$130.00').query()).toBeNull();
  expect(page.getByText('$80.00').query()).toBeNull();
});
