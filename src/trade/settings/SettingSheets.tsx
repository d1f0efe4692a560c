import type { ShownMarketFacts } from '@/markets/useShownMarket';
import { useHeldSheetTarget } from '@/ui/sheets/useHeldSheetTarget';
import { LeverageSheet } from './LeverageSheet';
import { marginModeOf, withMarginMode } from './marginMode';
import { MarginModeSheet } from './MarginModeSheet';
import type { MarketSettings } from './useMarketSettings';
import type { ChangeSetting } from './useSettingChanges';
import type { SettingSheetsState } from './useSettingSheets';

interface SettingSheetsProps {
  market: ShownMarketFacts;
  shown: MarketSettings['shown'];
  sheets: SettingSheetsState;
  onChange: ChangeSetting;
}

export function SettingSheets({ market, shown, sheets, onChange }: SettingSheetsProps) {
  const { target, open } = useHeldSheetTarget(sheets.leverageFor);
  const isShownMarket = target?.symbol === market.symbol;
  const maxLeverage = target?.max ?? (isShownMarket ? market.maxLeverage : undefined);

  function confirmLeverage(value: number) {
    if (!target) return;
    sheets.closeLeverage();
    onChange(target.symbol, { type: target.isCross ? 'cross' : 'isolated', value }, 'leverage');
  }

  return (
    <>
      <LeverageSheet
        open={open}
        symbol={target?.symbol ?? market.symbol}
        leverage={target?.current ?? 1}
        maxLeverage={maxLeverage}
        capFailed={isShownMarket ? market.capFailed : undefined}
        onClose={sheets.closeLeverage}
        onConfirm={confirmLeverage}
      />
      <MarginModeSheet
        open={sheets.isModeOpen}
        mode={marginModeOf(shown)}
        onSelect={(mode) => {
          if (mode === marginModeOf(shown)) return;
          onChange(market.symbol, withMarginMode(shown, mode), 'mode');
        }}
        onClose={sheets.closeMode}
      />
    </>
  );
}
