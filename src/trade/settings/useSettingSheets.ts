import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { sessionWatch } from '@/core/intentSession';
import { userMessage } from '@/i18n/userMessage';
import { useAction } from '@/ui/controls/useAction';
import { isSheetInFront } from '@/ui/openSheets';
import { useStableCallback } from '@/ui/useStableCallback';
import type { Say } from '../toast/createTerminalToast';
import { readSettingsNow } from './admission';
import type { MarketSettings } from './useMarketSettings';

/** What the leverage sheet is open for. */
export interface LeverageSheetTarget {
  symbol: string;
  current: number;
  /** Absent: that of the market on screen, or not known. */
  max?: number;
  isCross: boolean;
}

/** Of a position: its margin mode may not be known yet. */
export type LeverageWish = Omit<LeverageSheetTarget, 'isCross'> & { isCross: boolean | null };

/**
 * Opens the two sheets. What is not known yet is read first: nobody changes what they cannot see. Who
 * has opened another sheet meanwhile is left alone.
 */
export function useSettingSheets({ gate, shown, isKnown }: MarketSettings, say: Say) {
  const { t } = useTranslation('qel');
  const [leverageFor, setLeverageFor] = useState<LeverageSheetTarget | null>(null);
  const [isModeOpen, setIsModeOpen] = useState(false);
  const { run: read } = useAction((symbol: string) => readSettingsNow(gate, { symbol }), {
    onError: (error) => say('err', userMessage(error, t)),
  });

  async function withSetting(open: (setting: typeof shown, symbol: string) => void) {
    const { symbol } = gate.view();
    const setting = isKnown ? shown : await read(symbol);
    if (setting && gate.view().symbol === symbol && !isSheetInFront()) open(setting, symbol);
  }

  const openLeverageFor = useStableCallback(async ({ isCross, ...position }: LeverageWish) => {
    if (isCross !== null) return setLeverageFor({ ...position, isCross });
    // Both are always set together: a guess would turn an isolated position into a cross one.
    const isSameUser = sessionWatch();
    const setting = await read(position.symbol);
    if (!setting || !isSameUser() || isSheetInFront()) return;
    setLeverageFor({ ...position, current: setting.value, isCross: setting.type === 'cross' });
  });

  return {
    leverageFor,
    isModeOpen,
    openLeverage: () =>
      void withSetting(({ type, value }, symbol) =>
        setLeverageFor({ symbol, current: value, isCross: type === 'cross' }),
      ),
    openLeverageFor,
    openMode: () => void withSetting(() => setIsModeOpen(true)),
    closeLeverage: () => setLeverageFor(null),
    closeMode: () => setIsModeOpen(false),
  };
}

export type SettingSheetsState = ReturnType<typeof useSettingSheets>;
