import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { followSpotState } from '@/venue/account/balances/spotStream';
import { keepsSpotApart } from '@/venue/account/mode/accountMode';
import { connection } from '@/venue/connection/connection';
import { peekAccountMode } from '@/venue/userAccount';
import { readSpotArrivalPref, shouldPromptForArrival } from './spotArrival';

/** What a sale of coins brings is no arrival. By then the venue lists the sale. */
const LISTED_AFTER_MS = 3000;

/** Tells soon after more USDC has come to Spot than the user was asked about; answers what ends it. */
export function onSpotArrival(user: string, tell: () => void): () => void {
  let timer: number | undefined;
  const end = followSpotState(connection, user, (balances) => {
    const total = balances.find(({ token }) => token === USDC_TOKEN_INDEX)?.total ?? 0;
    clearSure(timer);
    timer = sureTimeout(() => void judge(total), LISTED_AFTER_MS);
  });

  async function judge(total: number) {
    // In a unified account it moves with the prices of all positions.
    if (!keepsSpotApart(peekAccountMode(user, Infinity))) return;
    const pref = await readSpotArrivalPref(user);
    if (pref && shouldPromptForArrival(pref, total)) tell();
  }

  return () => {
    end();
    clearSure(timer);
  };
}
