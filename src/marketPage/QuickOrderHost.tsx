import { useState } from 'react';
import { useShownMarket } from '@/markets/useShownMarket';
import { useTicketAvbl } from '@/trade/placing/useTicketAvbl';
import { QuickOrderSheet } from '@/trade/quickOrder/QuickOrderSheet';
import type { QuickOrderSeed } from '@/trade/quickOrder/quickTicket';
import { LeverageSheet } from '@/trade/settings/LeverageSheet';
import { MarginModeSheet } from '@/trade/settings/MarginModeSheet';
import { useQuickAssetSettings } from '@/trade/settings/useQuickAssetSettings';
import { openTradeTab } from './openTradeTab';

interface QuickOrderHostProps {
  symbol: string;
  seed: QuickOrderSeed;
  open: boolean;
  onClose: () => void;
  onClosed: () => void;
  onAddFunds: () => void;
}

/** The quick order sheet, with the user's balance and settings: they are read while it is there. */
export function QuickOrderHost({ symbol, ...sheet }: QuickOrderHostProps) {
  const { coin, szDecimals, maxLeverage, capFailed } = useShownMarket(symbol);
  const settings = useQuickAssetSettings(symbol, true, true);
  const available = useTicketAvbl(symbol, true);
  const [choosing, setChoosing] = useState<'leverage' | 'mode' | null>(null);
  const { leverage, marginMode, busy } = settings;
  // Nobody changes what they cannot see, or what is being changed.
  const choose = (what: typeof choosing) => () => !busy && setChoosing(what);
  const done = () => setChoosing(null);

  return (
    <QuickOrderSheet
      {...sheet}
      coin={coin}
      szDecimals={szDecimals}
      settings={settings}
      available={available}
      onMarginMode={choose('mode')}
      onLeverage={choose('leverage')}
      onGoToTerminal={(price, amount) => {
        sheet.onClose();
        openTradeTab({ symbol, price, amount });
      }}
    >
      <LeverageSheet
        open={choosing === 'leverage'}
        symbol={symbol}
        leverage={leverage ?? 1}
        maxLeverage={maxLeverage}
        capFailed={capFailed}
        onClose={done}
        onConfirm={(value) => {
          done();
          void settings.confirmLeverage(value);
        }}
      />
      <MarginModeSheet
        open={choosing === 'mode'}
        mode={marginMode ?? 'Cross'}
        onSelect={(mode) => void settings.selectMarginMode(mode)}
        onClose={done}
      />
    </QuickOrderSheet>
  );
}
