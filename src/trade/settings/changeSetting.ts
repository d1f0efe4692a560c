import type { Leverage } from '@contract/venue';
import {
  clearAmbiguousSetting,
  persistAmbiguousSetting,
} from '@/execution/intents/ambiguousSettings';
import type { LeverageChange } from '@/execution/leverage/updateLeverage';
import { isVenueResponseLoss, signedNonceOf } from '@/execution/posting/venueErrors';
import { errors } from '@/i18n/en/qel/errors';
import { marginMovedOf } from '@/i18n/userError';
import { clock } from '@/platform/clock';

/** A market's leverage and margin mode. They are always set together. */
export interface SettingChange {
  /** The wallet whose setting it is. */
  user: string;
  symbol: string;
  attempted: Leverage;
}

export type SettingOutcome =
  | { kind: 'set' }
  /** The device could not write the change down, so nothing was sent. */
  | { kind: 'notArmed'; movedUsdc: number | null }
  /** It may have been applied. `sentAt` is its nonce where that is known: epoch milliseconds. */
  | { kind: 'unconfirmed'; movedUsdc: number | null; sentAt: number }
  | { kind: 'refused'; error: unknown };

/**
 * Changes a setting at the venue. From before the request until its answer a record on the device
 * says that the setting is in doubt; after a lost answer it stays, for whoever settles the matter.
 */
export async function changeSetting(
  { user, symbol, attempted }: SettingChange,
  update: (change: LeverageChange) => Promise<unknown>,
): Promise<SettingOutcome> {
  const tappedAt = clock.now();
  let armedAt: number | null = null;
  try {
    await update({
      symbol,
      leverage: attempted.value,
      isCross: attempted.type === 'cross',
      async arm(nonce) {
        await persistAmbiguousSetting({ user, symbol, attempted, at: nonce }).catch(
          (cause: unknown) => {
            throw new SettingsArmFailedError(cause);
          },
        );
        armedAt = nonce;
      },
    });
  } catch (error) {
    const movedUsdc = marginMovedOf(error);
    if (error instanceof SettingsArmFailedError) return { kind: 'notArmed', movedUsdc };
    if (isVenueResponseLoss(error)) {
      return {
        kind: 'unconfirmed',
        movedUsdc,
        sentAt: signedNonceOf(error) ?? armedAt ?? tappedAt,
      };
    }
    // Refused before it was armed, it has no record: what lies there is of an earlier change.
    if (armedAt !== null) await clearAmbiguousSetting(user, symbol);
    return { kind: 'refused', error };
  }
  await clearAmbiguousSetting(user, symbol);
  return { kind: 'set' };
}

export class SettingsArmFailedError extends Error {
  override name = 'SettingsArmFailedError';

  constructor(cause: unknown) {
    super(errors.settingNotSecured, {
      cause,
    });
  }
}
