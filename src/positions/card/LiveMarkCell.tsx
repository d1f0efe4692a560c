import { fmtPriceFor } from '@/lib/priceFormat';
import { Cell } from '@/ui/figures/Cell';
import { useLiveMark } from '@/venue/prices/useLiveMarks';

interface LiveMarkCellProps {
  label: string;
  coin: string;
  /** Stands in while there is no live one. */
  mark: number;
  szDecimals?: number;
}

/** The mark price. With it this cell alone is drawn again. */
export function LiveMarkCell({ label, coin, mark, szDecimals }: LiveMarkCellProps) {
  return <Cell label={label} value={fmtPriceFor(useLiveMark(coin) ?? mark, szDecimals)} />;
}
