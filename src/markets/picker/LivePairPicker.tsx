import { PairPicker } from './PairPicker';
import { PickerSheet } from './PickerSheet';

interface LivePairPickerProps {
  open: boolean;
  /** The symbol of the market on screen. */
  current: string;
  onClose: () => void;
  /** The owner closes the picker and shows this market. */
  onSelect: (symbol: string) => void;
  onAhead?: (symbol: string) => void;
}

/** The sheet in which a perpetual market is chosen. */
export function LivePairPicker({ open, current, onClose, onSelect, onAhead }: LivePairPickerProps) {
  return (
    <PickerSheet open={open} onClose={onClose} onSelect={onSelect}>
      {(search, select) => (
        <PairPicker
          open={open}
          current={current}
          search={search}
          onSelect={select}
          onAhead={onAhead}
        />
      )}
    </PickerSheet>
  );
}
