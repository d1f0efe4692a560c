import { expect, test } from 'vitest';
import { answerReads } from '@/core/testing/answerReads';
import { fetchPriceAlerts } from './priceAlertCalls';

test('a row that is null hides no alert', async () => {
  const alert = { id: 'a-1' };
  answerReads({ '/v1/alerts/price': { alerts: [null, alert] } });
  expect(await fetchPriceAlerts()).toEqual([alert]);
});
