import type { Leverage } from '@contract/venue';
import { useTranslation } from 'react-i18next';
import { sessionWatch } from '@/core/intentSession';
import { useUpdateLeverageSigned } from '@/execution/leverage/useUpdateLeverageSigned';
import { userMessage } from '@/i18n/userMessage';
import { tell } from '@/platform/dialogs';
import type { Say } from '../toast/createTerminalToast';
import { sayAbout, tapName } from '../toast/sayAbout';
import type { SettingsGate } from './settingsGate';
import { settingFailureText, settingSetText, type SettingPart } from './settingTexts';

export type ChangeSetting = (symbol: string, attempted: Leverage, part: SettingPart) => void;

/** Changes leverage and margin mode from the terminal, and tells how it went. */
export function useSettingChanges(gate: SettingsGate, say: Say): ChangeSetting {
  const { t } = useTranslation('qel');
  const { mutateAsync: update } = useUpdateLeverageSigned();

  const buttonOf = (part: SettingPart) =>
    t(part === 'mode' ? 'terminal.marginModeTitle' : 'terminal.leverage');

  async function change(symbol: string, attempted: Leverage, part: SettingPart) {
    const isSameUser = sessionWatch();
    const outcome = await gate.change(symbol, attempted, update);
    if (!outcome || !isSameUser()) return;
    if (outcome.kind === 'set') return say('ok', settingSetText(t, symbol, attempted, part));
    const text = settingFailureText(t, outcome);
    // Where money has moved, or nobody knows what is in force, a toast would be gone too soon.
    if (outcome.kind === 'notArmed' && outcome.movedUsdc === null) {
      return sayAbout(say, buttonOf(part), symbol)('err', text);
    }
    // "This pair" is that of the position whose leverage was tapped.
    const isShown = symbol === gate.view().symbol;
    const title = isShown ? buttonOf(part) : tapName(buttonOf(part), symbol);
    await tell({ title, message: text, button: t('orderForm.ok') });
  }

  return (symbol, attempted, part) => {
    change(symbol, attempted, part).catch((error: unknown) =>
      sayAbout(say, buttonOf(part), symbol)('err', userMessage(error, t)),
    );
  };
}
