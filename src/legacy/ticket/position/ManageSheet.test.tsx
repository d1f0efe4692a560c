import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { answerReads } from '@/core/testing/answerReads';
import { positionRowFromVenueMeta } from '@/positions/actions/positionRows';
import { positionCardFigures } from '@/positions/card/positionCard';
import { press, stage, until } from '@/ui/testStage';
import { QUIET_ACCOUNT } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { ManageSheet } from './ManageSheet';
import { useManagedPosition } from './useManagedPosition';

vi.mock('./useManagedPosition');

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

function managed(szi: number): ReturnType<typeof useManagedPosition> {
  const held = { ...meta, szi };
  const figures = positionCardFigures(row, held);
  return {
    position: {
      row,
      venue: held,
      figures,
      stops: { tp: [], sl: [] },
      szDecimals: 4,
      isFixture: false,
    },
    isLoading: false,
    closing: {
      shown: [{ row, isClosing: false }],
      figures: new Map([['ETH', held]]),
      isRefreshing: false,
      dexes: [],
      markets: new Map(),
    },
  };
}

beforeEach(() => {
  answerReads({}, []);
  venue.answerWith(({ type }) => QUIET_ACCOUNT[String(type)] ?? []);
});

test('the button for a long does not close the short that it has turned into', async () => {
  const position = createStore(() => managed(1));
  vi.mocked(useManagedPosition).mockImplementation(() => useStore(position));
  const onClose = vi.fn();
  await stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <ManageSheet open positionId={row.id} onClose={onClose} />
      </AppQueryProvider>
    </AuthContext>,
  );
  await until(() => expect(page.getByText('LONG 10x').query()).not.toBeNull());
  await press(page.getByRole('button', { name: 'Close', exact: true }));
  const close = page.getByRole('button', { name: 'Close position' });
  expect(close.query()).not.toBeNull();
  expect(onClose).not.toHaveBeenCalled();

  await act(async () => position.setState(managed(-1)));
  expect(onClose).toHaveBeenCalledOnce();
  expect(close.query()).toBeNull();
});
