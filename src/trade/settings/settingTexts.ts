import type { Leverage } from '@contract/venue';
import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import { pairLabel } from '@/lib/priceFormat';
import type { SettingOutcome } from './changeSetting';
import { marginModeText } from './marginMode';

/** What the user has changed: the other half of the setting only went along. */
export type SettingPart = 'leverage' | 'mode';

export function settingSetText(
  t: Translate,
  symbol: string,
  setting: Leverage,
  part: SettingPart,
): string {
  const pair = pairLabel(symbol);
  if (part === 'leverage') return t('qel:terminal.leverageSetToast', { pair, lev: setting.value });
  return t('qel:terminal.marginModeToast', { pair, mode: marginModeText(t, setting) });
}

/** Why a setting is not what was asked for, or why nobody knows; and where money has gone for it. */
export function settingFailureText(
  t: Translate,
  outcome: Exclude<SettingOutcome, { kind: 'set' }>,
): string {
  if (outcome.kind === 'refused') return userMessage(outcome.error, t, '', { venueReasons: false });
  const amount = outcome.movedUsdc?.toFixed(2);
  if (outcome.kind === 'notArmed') {
    return amount === undefined
      ? t('qel:terminal.settingsArmFailedToast')
      : t('qel:terminal.settingsArmFailedAfterMoveBody', { amount });
  }
  const doubt = t('qel:terminal.settingsUnconfirmedBody');
  return amount === undefined
    ? doubt
    : `${doubt}\n\n${t('qel:terminal.marginMovedNote', { amount })}`;
}
