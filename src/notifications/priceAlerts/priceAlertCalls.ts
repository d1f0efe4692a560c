import type { NewPriceAlert, PriceAlert } from '@contract/backend';
import { api, rowsWith } from '@/core/backend/api';
import { isRecord } from '@/lib/record';

export const PRICE_ALERT_LIMIT_CODE = 'PRICE_ALERT_LIMIT';
export const PRICE_ALERT_VALUE_DECIMALS_CODE = 'PRICE_ALERT_VALUE_DECIMALS';

/** A refusal. A call without an answer fails with another error. */
export class PriceAlertApiError extends Error {
  override name = 'PriceAlertApiError';
  readonly code: string;
  readonly status: number;

  constructor(answer: unknown, words: string, status: number) {
    const error = isRecord(answer) && isRecord(answer.error) ? answer.error : {};
    super(typeof error.message === 'string' && error.message ? error.message : words);
    this.code = typeof error.code === 'string' ? error.code : 'UNKNOWN';
    this.status = status;
  }
}

/** Of one market, or of all. */
export async function fetchPriceAlerts(symbol = ''): Promise<PriceAlert[]> {
  const query = symbol ? { symbol } : {};
  const { alerts } = await answered(
    api.GET('/v1/alerts/price', { params: { query } }),
    "Couldn't load your price alerts.",
  );
  return Array.isArray(alerts) ? rowsWith(alerts, 'id', 'symbol') : [];
}

export const createPriceAlert = (body: NewPriceAlert): Promise<PriceAlert> =>
  answered(api.POST('/v1/alerts/price', { body }), "Couldn't create the alert.");

export const setPriceAlertEnabled = (alertId: string, enabled: boolean): Promise<PriceAlert> =>
  answered(
    api.PATCH('/v1/alerts/price/{alertId}', { params: { path: { alertId } }, body: { enabled } }),
    "Couldn't update the alert.",
  );

export async function deletePriceAlert(alertId: string): Promise<void> {
  const call = api.DELETE('/v1/alerts/price/{alertId}', { params: { path: { alertId } } });
  const { error, response } = await call;
  if (error) throw new PriceAlertApiError(error, "Couldn't delete the alert.", response.status);
}

async function answered<Data>(
  call: Promise<{ data?: Data; error?: unknown; response: Response }>,
  words: string,
): Promise<NonNullable<Data>> {
  const { data, error, response } = await call;
  if (error !== undefined || data == null) {
    throw new PriceAlertApiError(error, words, response.status);
  }
  return data;
}
