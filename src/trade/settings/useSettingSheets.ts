import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { userMessage } from '@/i18n/userMessage';
import { useAction } from '@/ui/controls/useAction';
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

/** Opens the two sheets. What is not known yet is read first: nobody changes what they cannot see. */
export function useSettingSheets({ gate, shown, isKnown }: MarketSettings, say: Say) {
  const { t } = useTranslation('qel');
  const [leverageFor, setLeverageFor] = useState<LeverageSheetTarget | null>(null);
  const [isModeOpen, setIsModeOpen] = useState(false);
  const { run: read } = useAction(() => readSettingsNow(gate), {
    onError: (error) => say('err', userMessage(error, t)),
  });

  async function withSetting(open: (setting: typeof shown, symbol: string) => void) {
    const { symbol } = gate.view();
    const setting = isKnown ? shown : await read();
    if (setting && gate.view().symbol === symbol) open(setting, symbol);
  }

  return {
    leverageFor,
    isModeOpen,
    openLeverage: () =>
      void withSetting(({ type, value }, symbol) =>
        setLeverageFor({ symbol, current: value, isCross: type === 'cross' }),
      ),
    openLeverageFor: setLeverageFor,
    openMode: () => void withSetting(() => setIsModeOpen(true)),
    closeLeverage: () => setLeverageFor(null),
    closeMode: () => setIsModeOpen(false),
  };
}

export type SettingSheetsState = ReturnType<typeof useSettingSheets>;
