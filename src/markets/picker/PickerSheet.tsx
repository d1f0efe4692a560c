import { useState, type ReactNode } from 'react';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { FIRST_SORT, type PickerSort } from './pickerSort';

/** How the user looks for a market. Stays from one opening to the next. */
export interface PickerSearch {
  query: string;
  setQuery: (query: string) => void;
  sort: PickerSort;
  setSort: (sort: PickerSort) => void;
}

interface PickerSheetProps<Id> {
  open: boolean;
  onClose: () => void;
  /** The owner closes the picker and shows this market. */
  onSelect: (id: Id) => void;
  /** The list, for as long as it is on screen. */
  children: (search: PickerSearch, select: (id: Id) => void) => ReactNode;
}

/** The sheet of every picker. Closed, it reads and computes nothing. */
export function PickerSheet<Id>({ open, onClose, onSelect, children }: PickerSheetProps<Id>) {
  const [query, setQuery] = useState('');
  const [sort, setSort] = useState(FIRST_SORT);
  const [hasPicked, setHasPicked] = useState(false);

  function select(id: Id) {
    setHasPicked(true);
    onSelect(id);
  }

  /** What was found need not be searched for again. Not before, or its row would slide away. */
  function forgetSearch() {
    if (hasPicked) setQuery('');
    setHasPicked(false);
  }

  return (
    <SheetModal open={open} onClose={onClose} onClosed={forgetSearch}>
      {children({ query, setQuery, sort, setSort }, select)}
    </SheetModal>
  );
}
