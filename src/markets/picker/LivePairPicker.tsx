import { useRef, useState } from 'react';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { PairPicker } from './PairPicker';
import { FIRST_SORT } from './pickerSort';

interface LivePairPickerProps {
  open: boolean;
  /** The symbol of the market on screen. */
  current: string;
  onClose: () => void;
  /** The owner closes the picker and shows this market. */
  onSelect: (symbol: string) => void;
  onAhead?: (symbol: string) => void;
}

/** The sheet in which a perpetual market is chosen. Closed, it reads and computes nothing. */
export function LivePairPicker({ open, current, onClose, onSelect, onAhead }: LivePairPickerProps) {
  const [query, setQuery] = useState('');
  const [sort, setSort] = useState(FIRST_SORT);
  const hasPicked = useRef(false);

  function select(symbol: string) {
    hasPicked.current = true;
    onSelect(symbol);
  }

  /** What was found need not be searched for again. Not before, or its row would slide away. */
  function forgetSearch() {
    if (hasPicked.current) setQuery('');
    hasPicked.current = false;
  }

  return (
    <SheetModal open={open} onClose={onClose} onClosed={forgetSearch}>
      <PairPicker
        open={open}
        current={current}
        query={query}
        onQuery={setQuery}
        sort={sort}
        onSort={setSort}
        onSelect={select}
        onAhead={onAhead}
      />
    </SheetModal>
  );
}
