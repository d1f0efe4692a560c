import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { SAMPLE_POSITION } from '@/core/preview/fixtureRows';
import { answerReads } from '@/core/testing/answerReads';
import { stage, until } from '@/ui/testStage';
import { QUIET_ACCOUNT, sentOrder } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { ManageSheet } from './ManageSheet';

const venue = fakeBrowserVenue();

test('a stop that the venue no longer holds is not shown as one', async () => {
  const saved = { takeProfit: '130', stopLoss: '80' };
  const row = { ...SAMPLE_POSITION, ...saved, id: '7', symbol: 'ETH', side: 'long' };
  answerReads({ '/v1/positions': [row] }, []);
  const armed = sentOrder({
    coin: 'ETH',
    side: 'A',
    orderType: 'Take Profit Market',
    triggerPx: '140',
    isTrigger: true,
    reduceOnly: true,
    isPositionTpsl: true,
  });
  const answers: Record<string, unknown> = { ...QUIET_ACCOUNT, frontendOpenOrders: [armed] };
  venue.answerWith(({ type }) => answers[String(type)] ?? []);
  await stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <ManageSheet open positionId="7" onClose={() => {}} />
      </AppQueryProvider>
    </AuthContext>,
  );
  await venue.pass(5000);
  await until(() => expect(page.getByText('$140.00').query()).not.toBeNull());
  expect(page.getByText('$130.00').query()).toBeNull();
  expect(page.getByText('$80.00').query()).toBeNull();
});
