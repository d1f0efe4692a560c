import type { Leverage } from '@contract/venue';
import { ORDER_PREP_DEADLINE_MS, PreparationTimeoutError } from '@/core/timers/deadlines';
import { withPreparationDeadline } from '@/core/timers/preparation';
import { t } from '@/i18n/translator';
import { UserError } from '@/i18n/userError';
import { hlCoin } from '@/lib/venueCoin';
import { leverageSetElsewhere, readAssetLeverageNow } from '@/venue/userAccount';
import { marginModeText } from './marginMode';
import { sameSetting } from './settingEvidence';
import { oneMoment, type SettingsGate, type SettingsGatePass } from './settingsGate';

/** Lets an order of the market on screen through, or throws what to tell the user. */
export async function admitOrder(
  gate: SettingsGate,
  isReduceOnly: boolean,
): Promise<SettingsGatePass> {
  const { symbol, isLive, isShownKnown } = gate.view();
  const pass = gate.settingsGatePassFor(symbol, isReduceOnly);
  const needsReview = isLive && !isReduceOnly && (!isShownKnown || gate.lateFlipWatched(symbol));
  if (!needsReview) {
    assertAdmitted(gate, pass);
    if (isLive && !isReduceOnly) await assertNotSetElsewhere(gate, pass);
    return pass;
  }
  const reviewed = { ...pass, settledKnown: true };
  assertAdmitted(gate, reviewed);
  await reviewShown(gate);
  assertAdmitted(gate, reviewed);
  return reviewed;
}

/** The same for an order that has waited for its user, who may have taken minutes. */
export async function readmitOrder(
  gate: SettingsGate,
  pass: SettingsGatePass,
  isReduceOnly: boolean,
): Promise<void> {
  assertAdmitted(gate, pass);
  if (!gate.view().isLive || isReduceOnly) return;
  if (!gate.lateFlipWatched(pass.symbol)) return assertNotSetElsewhere(gate, pass);
  await reviewShown(gate);
  assertAdmitted(gate, pass);
}

/** Has to follow every wait until the order is signed. */
export function assertAdmitted(gate: SettingsGate, pass: SettingsGatePass): void {
  if (pass.symbol !== gate.view().symbol) throw marketChanged();
  if (!gate.settingsGateHolds(pass)) throw gate.refusal(pass.symbol);
}

/** What was set on another device a moment ago does not stand on the ticket yet. */
async function assertNotSetElsewhere(gate: SettingsGate, pass: SettingsGatePass): Promise<void> {
  const { wallet = '', symbol } = pass;
  const setting = await leverageSetElsewhere(wallet, hlCoin(symbol));
  assertAdmitted(gate, pass);
  if (setting) throw otherSetting(setting);
}

/** Has the venue confirm the setting that the user sees. Another test of the pass has to follow. */
async function reviewShown(gate: SettingsGate): Promise<void> {
  const { symbol, wallet, shown } = gate.view();
  const setting = await withPreparationDeadline(ORDER_PREP_DEADLINE_MS, ({ signal }) =>
    readSettingsNow(gate, { signal }),
  ).catch((error: unknown) => {
    throw error instanceof PreparationTimeoutError ? unreachable() : error;
  });
  const now = gate.view();
  if (now.symbol !== symbol || now.wallet !== wallet) return; // nothing that the order can pass with
  if (!sameSetting(setting, shown)) throw otherSetting(setting);
}

/** What is in force at the venue, for the market on screen unless told otherwise. All screens take it over. */
export async function readSettingsNow(
  gate: SettingsGate,
  { symbol = gate.view().symbol, signal }: { symbol?: string; signal?: AbortSignal } = {},
): Promise<Leverage> {
  const { wallet } = gate.view();
  if (!wallet) throw oneMoment();
  return readAssetLeverageNow(wallet, hlCoin(symbol), { signal }).catch(() => {
    throw oneMoment();
  });
}

export const marketChanged = () =>
  new UserError('scaledTicket.marketChanged', 'The market changed — review the order again.');

export const unreachable = () =>
  new UserError(
    'terminal.venueUnreachableNothingSent',
    "That didn't go through. Nothing was sent — try again.",
  );

function otherSetting(setting: Leverage) {
  const { value: lev } = setting;
  const mode = marginModeText(t, setting);
  return new UserError(
    'terminal.settingsSeededToast',
    `This market is set to ${lev}x ${mode} — review and tap again.`,
    { lev, mode },
  );
}
