import { LeverageSheet } from '@/trade/settings/LeverageSheet';
import { useQuickAssetSettings } from '@/trade/settings/useQuickAssetSettings';

interface PositionLeverageSheetProps {
  symbol: string;
  /** Stands in until the venue has said what is in force. */
  shownLeverage: number;
  open: boolean;
  onClose: () => void;
}

/** The leverage of a market, wherever one of its positions is shown. */
export function PositionLeverageSheet({
  symbol,
  shownLeverage,
  open,
  onClose,
}: PositionLeverageSheetProps) {
  const { leverage, marginMode, maxLeverage, confirmLeverage } = useQuickAssetSettings(
    symbol,
    open,
    false,
  );
  const isKnown = leverage !== null && marginMode !== null;
  return (
    <LeverageSheet
      open={open}
      symbol={symbol}
      leverage={leverage ?? shownLeverage}
      maxLeverage={isKnown ? (maxLeverage ?? undefined) : undefined}
      onClose={onClose}
      onConfirm={(chosen) => {
        onClose();
        void confirmLeverage(chosen);
      }}
    />
  );
}
