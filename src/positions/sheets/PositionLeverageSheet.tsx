import { LeverageSheet } from '@/trade/settings/LeverageSheet';
import { useQuickAssetSettings } from '@/trade/settings/useQuickAssetSettings';

interface PositionLeverageSheetProps {
  symbol: string;
  /** On the position's card; it stands until the venue has told. */
  shownLeverage: number;
  open: boolean;
  onClose: () => void;
}

/** Changes the leverage of a position outside the trading screen. */
export function PositionLeverageSheet({
  symbol,
  shownLeverage,
  open,
  onClose,
}: PositionLeverageSheetProps) {
  const { leverage, marginMode, maxLeverage, confirmLeverage } = useQuickAssetSettings(
    symbol,
    open,
  );
  const isKnown = leverage !== null && marginMode !== null;
  return (
    <LeverageSheet
      open={open}
      leverage={leverage ?? shownLeverage}
      maxLeverage={(isKnown && maxLeverage) || undefined}
      onClose={onClose}
      onConfirm={(chosen) => {
        onClose();
        void confirmLeverage(chosen);
      }}
    />
  );
}
