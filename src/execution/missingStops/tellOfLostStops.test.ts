import { expect, test } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { fakeDevice } from '../testing/fakeDevice';
import { ANN } from '../testing/fakeOrder';
import { readMissingStops, type MissingStop } from './missingStops';
import { tellOfLostStops } from './tellOfLostStops';

const stop: MissingStop = {
  user: ANN,
  symbol: 'SOL',
  side: 'long',
  kind: 'sl',
  triggerPx: '180',
  at: 1_000_000,
};

test.each([
  ['is forgotten once it is read', () => answerDialog(dialogStore.getState().open[0]!.id, 'ok'), 0],
  [
    'is kept when its user signs out before',
    () => {
      advanceIntentSession();
      dismissAllDialogs();
    },
    1,
  ],
])('a lost stop %s', async (_, end, left) => {
  fakeDevice();
  const telling = tellOfLostStops([stop], { title: 'TP/SL', button: 'OK' });
  await expect.poll(() => readMissingStops(ANN)).toEqual([stop]);
  end();
  await telling;
  expect(await readMissingStops(ANN)).toHaveLength(left);
});
