import { assertSignedIn, type OrderOwner } from '../session/orderOwner';
import { noteMarginActivity } from './marginActivity';
import { withMarginLock } from './marginLock';
import { withMarginMoved } from './marginMoved';

/**
 * Brings margin to a lane and makes the change that it is for, with nothing in between. When the
 * change fails, the margin stays, and the error says so.
 */
export const changeWithMargin = <Result>(
  owner: OrderOwner,
  bringMargin: () => Promise<number>,
  change: () => Promise<Result>,
): Promise<Result> =>
  withMarginLock(owner, async () => {
    assertSignedIn(owner);
    const usdc = await bringMargin();
    try {
      assertSignedIn(owner);
      return await change();
    } catch (error) {
      throw withMarginMoved(error, usdc);
    } finally {
      noteMarginActivity();
    }
  });
