import type { UsMarketSession } from './usMarketSession';

const LABEL_KEY = {
  open: 'markets.usOpen',
  premarket: 'markets.usPremarket',
  afterhours: 'markets.usAfterHours',
  weekend: 'markets.usWeekend',
  holiday: 'markets.usHoliday',
  overnight: 'markets.usClosed',
} as const;

type LabelKey = (typeof LABEL_KEY)[keyof typeof LABEL_KEY] | 'markets.tradesHere';

/** While the exchanges are not open, it adds that the market is. */
export function sessionLabel(
  session: UsMarketSession,
  translate: (key: LabelKey) => string,
): string {
  const label = translate(LABEL_KEY[session.state === 'closed' ? session.reason : session.state]);
  return session.state === 'open' ? label : `${label} · ${translate('markets.tradesHere')}`;
}
