import { registerAuthBoundaryResetter } from '@/core/boundaryResetters';
import { forgetHeroTotals } from './account/heroTotal';
import { hydrateHideBalance } from './balances/hideBalance';
import { hydratePnlDayBoundaries } from './periods/dayBoundaries';
import { lastToday } from './today/lastToday';
import { todayJudge } from './today/todayJudge';

/** Reads what the figures of the account remember on this device. */
export function startPortfolio(): void {
  registerAuthBoundaryResetter(() => forgetHeroTotals());
  registerAuthBoundaryResetter(() => lastToday.forget());
  registerAuthBoundaryResetter(() => todayJudge.forget());
  void hydrateHideBalance();
  void hydratePnlDayBoundaries();
}
