import { stopOrderPrice } from '@/execution/stops/stopOrderPrice';
import { UserError } from '@/i18n/userError';
import { farFromMarkError } from '@/trade/placing/farFromMark';
import { sideProblem } from './stopLeg';
import type { TpslPlan } from './stopPlan';

/**
 * Why the venue would refuse one of these stops at this mark. Asked right before the old ones go: a
 * question may have stood for minutes. How far away a stop may be goes by the price of its order.
 * @param side the position's
 * @param mark 0 while it is not known
 */
export function stopRefusal(
  plans: readonly TpslPlan[],
  side: 'long' | 'short',
  mark: number,
): Error | null {
  for (const { tpsl, triggerPx, isMarket } of plans.flatMap(({ legs }) => legs)) {
    const trigger = Number(triggerPx);
    const problem = sideProblem(tpsl, trigger, side, mark);
    if (problem) return new UserError(problem, 'The mark price has passed the trigger price.');
    const refusal = farFromMarkError(stopOrderPrice(trigger, { side, isMarket }), mark);
    if (refusal) return refusal;
  }
  return null;
}
