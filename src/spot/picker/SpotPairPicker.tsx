import { PickerSheet } from '@/markets/picker/PickerSheet';
import type { SpotMarket } from '../pairs/spotMarkets';
import { SpotPickerList } from './SpotPickerList';

interface SpotPairPickerProps {
  open: boolean;
  /** The index of the pair on screen. */
  current: number;
  markets: readonly SpotMarket[];
  onClose: () => void;
  /** The owner closes the picker and shows this pair. */
  onSelect: (index: number) => void;
}

/** The sheet in which a spot pair is chosen. */
export function SpotPairPicker({ open, current, markets, onClose, onSelect }: SpotPairPickerProps) {
  return (
    <PickerSheet open={open} onClose={onClose} onSelect={onSelect}>
      {(search, select) => (
        <SpotPickerList
          open={open}
          current={current}
          markets={markets}
          search={search}
          onSelect={select}
        />
      )}
    </PickerSheet>
  );
}
