import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { dexOf } from '@/lib/venueCoin';
import { buildUpdateLeverageAction } from '@/signing/actions/accountActions';
import type { VenueAction } from '@/signing/actions/venueAction';
import { dropDexAccountSnapshot } from '@/venue/userAccount';
import { withExclusiveSymbolOps } from '../intents/intentSurface';
import { changeWithMargin } from '../margin/changeWithMargin';
import { ensureMarginForLeverage } from '../margin/ensureMarginForChange';
import { signableMarket } from '../markets/signableMarket';
import { submitWithAgent } from '../permission/submitWithAgent';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { parseSimpleAnswer } from '../posting/venueAnswers';
import { withSignedNonce } from '../posting/venueErrors';
import { ensureKey, type OrderSession } from '../session/agentSession';
import { assertSignedIn, still } from '../session/orderOwner';
import {
  assertNoUnresolvedOpeningIntentFor,
  assertNoVenueRestingEntryOrdersFor,
} from './settingGates';

export interface LeverageChange {
  symbol: string;
  leverage: number;
  /** False: isolated margin. */
  isCross: boolean;
  /**
   * Given the signed nonce before anything is posted: the caller writes down that the setting is
   * in doubt until the answer comes. When it fails, nothing is posted.
   */
  arm?: (nonce: number) => Promise<void> | void;
}

/**
 * Changes the leverage or the margin mode of a market. Answers the nonce of the accepted change;
 * errors after a signature carry its nonce too (`signedNonceOf`).
 */
export async function updateLeverage(
  { symbol, leverage: wanted, isCross, arm }: LeverageChange,
  session: OrderSession,
  road: OrderRoad = orderRoad,
): Promise<{ nonce: number }> {
  const { owner } = session;
  const { wallet } = owner;
  const dex = dexOf(symbol) ?? '';
  const leverage = Math.round(wanted);
  if (!(leverage >= 1)) throw new Error('Leverage must be at least 1x.');

  return withExclusiveSymbolOps(owner, symbol, async () => {
    await assertNoUnresolvedOpeningIntentFor(owner, symbol);
    await assertNoVenueRestingEntryOrdersFor(wallet, symbol);
    const { assetId: assetIndex } = await still(owner, signableMarket(symbol));
    await ensureKey(session);
    const action = buildUpdateLeverageAction({ assetIndex, isCross, leverage });
    const submit = () => submitLeverage({ action, arm }, session, road);
    if (!dex) return submit();
    const bringMargin = () => ensureMarginForLeverage(session, { symbol, leverage, isCross });
    return changeWithMargin(owner, bringMargin, submit);
  })
    .finally(() => dropDexAccountSnapshot(wallet, dex))
    .then((accepted) => {
      invalidate(queryKeys.positions);
      return accepted;
    });
}

type ArmedAction = Pick<LeverageChange, 'arm'> & { action: VenueAction };

async function submitLeverage(
  { action, arm }: ArmedAction,
  session: OrderSession,
  { nextNonce, signAction, post }: OrderRoad,
): Promise<{ nonce: number }> {
  const { owner } = session;
  let nonce = 0;
  try {
    const result = await submitWithAgent(
      {
        what: 'leverage change',
        async submit() {
          const next = nextNonce();
          const signature = await signAction(action, next);
          nonce = next;
          assertSignedIn(owner);
          await arm?.(nonce);
          assertSignedIn(owner);
          return parseSimpleAnswer(await post(action, nonce, signature));
        },
        refusalOf: (answer) => (answer.ok ? null : answer.message),
      },
      session,
    );
    if (!result.ok) throw new Error(result.message || 'Leverage update rejected.');
    return { nonce };
  } catch (error) {
    throw nonce ? withSignedNonce(error, nonce) : error;
  }
}
