import { StyleSheet } from 'react-native';
import { fmtPriceFor } from '@/lib/priceFormat';
import { DimWhenOld } from '@/markets/DimWhenOld';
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
  return (
    <DimWhenOld coin={coin} style={styles.cell}>
      <Cell label={label} value={fmtPriceFor(useLiveMark(coin) ?? mark, szDecimals)} />
    </DimWhenOld>
  );
}

const styles = StyleSheet.create({ cell: { flex: 1, flexDirection: 'row' } });
