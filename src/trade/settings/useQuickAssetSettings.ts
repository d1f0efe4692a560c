import type { Leverage } from '@contract/venue';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { sessionWatch } from '@/core/intentSession';
import { useUpdateLeverageSigned } from '@/execution/leverage/useUpdateLeverageSigned';
import { userMessage } from '@/i18n/userMessage';
import { hlCoin } from '@/lib/venueCoin';
import { venueCap } from '@/markets/marketDirectory';
import { useMarket } from '@/markets/useMarket';
import { tell } from '@/platform/dialogs';
import { useToast } from '@/ui/notices/toast';
import { tapName } from '../toast/sayAbout';
import { marginModeOf, withMarginMode, type MarginModeName } from './marginMode';
import { settingFailureText, settingSetText, type SettingPart } from './settingTexts';
import { useMarketSettings } from './useMarketSettings';

export type QuickAssetSettings = ReturnType<typeof useQuickAssetSettings>;

/**
 * Leverage and margin mode of a market, outside the trading screen.
 * @param hasTicket there is one on the same screen, which waits while a change is in doubt
 */
export function useQuickAssetSettings(symbol: string, enabled: boolean, hasTicket: boolean) {
  const { t } = useTranslation('qel');
  const isLive = useAuth().mode === 'privy';
  const { data: market } = useMarket(symbol);
  const maxLeverage = venueCap(market?.maxLeverage);
  const coin = enabled ? hlCoin(symbol) : '';
  const { gate, shown, isKnown, isHeld } = useMarketSettings({ symbol, coin, maxLeverage });
  const { mutateAsync: update } = useUpdateLeverageSigned();
  const isLoading = enabled && !isKnown;

  const say = (text: string, title?: string) =>
    useToast.getState().show(text, { title, placement: 'top' });

  /** Tells how it went, and answers whether the venue has confirmed it. */
  async function change(attempted: Leverage, part: SettingPart): Promise<boolean> {
    if (!isLive || !isKnown) return false;
    const button = t(part === 'mode' ? 'terminal.marginModeTitle' : 'terminal.leverage');
    const title = tapName(button, symbol);
    const isSameUser = sessionWatch();
    try {
      const outcome = await gate.change(symbol, attempted, update);
      if (!outcome || !isSameUser()) return false;
      if (outcome.kind === 'set') {
        say(settingSetText(t, symbol, attempted, part));
        return true;
      }
      const isShown = hasTicket && outcome.kind === 'unconfirmed' && outcome.movedUsdc === null;
      if (isShown) return false;
      await tell({ title, message: settingFailureText(t, outcome), button: t('orderForm.ok') });
    } catch (error) {
      if (isSameUser()) say(userMessage(error, t), title);
    }
    return false;
  }

  return {
    /** What an order from this screen has to pass. */
    gate,
    leverage: isKnown ? shown.value : null,
    marginMode: isKnown ? marginModeOf(shown) : null,
    maxLeverage: maxLeverage ?? null,
    /** Orders and changes have to wait. */
    busy: isHeld || isLoading,
    busyKey: isHeld
      ? ('terminal.settingsSyncToast' as const)
      : isLoading
        ? ('terminal.settingsLoadingToast' as const)
        : null,
    confirmLeverage: (value: number) => change({ ...shown, value }, 'leverage'),
    selectMarginMode: (mode: MarginModeName) => change(withMarginMode(shown, mode), 'mode'),
  };
}
