import type { InfoType } from '@contract/venue';

/** What a request costs of the 1200 a minute; the long lists by the rows of their answer. */
export function requestWeight(body: unknown, answer: unknown): number {
  const type = (body as { type?: unknown } | null)?.type as InfoType;
  const rows = Array.isArray(answer) ? answer.length : 0;
  switch (type) {
    case 'allMids':
    case 'l2Book':
    case 'clearinghouseState':
    case 'spotClearinghouseState':
    case 'orderStatus':
      return 2;
    case 'userRole':
      return 60;
    case 'candleSnapshot':
      return 20 + Math.ceil(rows / 60);
    case 'recentTrades':
    case 'fundingHistory':
    case 'historicalOrders':
    case 'userFills':
    case 'userFillsByTime':
    case 'userFunding':
    case 'twapHistory':
    case 'userTwapSliceFills':
      return 20 + Math.ceil(rows / 20);
    default:
      return 20;
  }
}
