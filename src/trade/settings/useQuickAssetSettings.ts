import type { Leverage } from '@contract/venue';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { sessionWatch } from '@/core/intentSession';
import { useUpdateLeverageSigned } from '@/execution/leverage/useUpdateLeverageSigned';
import { hlCoin } from '@/lib/venueCoin';
import { useMarket } from '@/markets/useMarket';
import { tell } from '@/platform/dialogs';
import { useToast } from '@/ui/notices/toast';
import { useHlAssetLeverage } from '@/venue/account/useHlAssetLeverage';
import { noteConfirmedAssetLeverage } from '@/venue/userAccount';
import { changeSetting } from './changeSetting';
import { marginModeOf, withMarginMode, type MarginModeName } from './marginMode';
import { settingFailureText, settingSetText, type SettingPart } from './settingTexts';
import { FIRST_SETTING } from './useMarketSettings';

/** Leverage and margin mode of a market, outside the trading screen. */
export function useQuickAssetSettings(symbol: string, enabled: boolean) {
  const { t } = useTranslation('qel');
  const { mode, walletAddress: user } = useAuth();
  const isLive = mode === 'privy';
  const coin = hlCoin(symbol);
  const atVenue = useHlAssetLeverage(isLive && enabled ? user : null, coin);
  const { data: market } = useMarket(symbol);
  const { mutateAsync: update } = useUpdateLeverageSigned();
  const [isPending, setIsPending] = useState(false);
  // For good: the trading screen finds the record of it, and settles the matter.
  const [isInDoubt, setIsInDoubt] = useState(false);

  const setting = isLive ? atVenue.value : FIRST_SETTING;
  const isLoading = isLive && enabled && !atVenue.settled;

  async function change(attempted: Leverage, part: SettingPart) {
    if (!isLive || !user) return;
    const isSameUser = sessionWatch();
    setIsPending(true);
    const outcome = await changeSetting({ user, symbol, attempted }, update);
    if (outcome.kind === 'unconfirmed') setIsInDoubt(true);
    setIsPending(false);
    if (!isSameUser()) return; // no news for the next user
    if (outcome.kind === 'set') {
      noteConfirmedAssetLeverage(user, coin, attempted);
      const text = settingSetText(t, symbol, attempted, part);
      useToast.getState().show(text, { placement: 'top' });
      return;
    }
    // That the setting is in doubt shows in the ticket, which waits.
    if (outcome.kind === 'unconfirmed' && outcome.movedUsdc === null) return;
    await tell({ title: settingFailureText(t, outcome), button: t('orderForm.ok') });
  }

  return {
    leverage: setting?.value ?? null,
    marginMode: setting && marginModeOf(setting),
    maxLeverage: market?.maxLeverage ?? null,
    /** Orders and changes have to wait. */
    busy: isPending || isInDoubt || isLoading,
    busyKey:
      isPending || isInDoubt
        ? ('terminal.settingsSyncToast' as const)
        : isLoading
          ? ('terminal.settingsLoadingToast' as const)
          : null,
    confirmLeverage: async (value: number) =>
      setting ? change({ ...setting, value }, 'leverage') : undefined,
    selectMarginMode: async (mode: MarginModeName) =>
      setting ? change(withMarginMode(setting, mode), 'mode') : undefined,
  };
}
