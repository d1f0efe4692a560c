import { fmtPct } from '@/lib/numberFormat';
import { QText } from '@/ui/QText';
import { changeColor } from './changeColor';

/** The price in the header, once the large one has been scrolled away. */
export function HeaderPrice({ price, change }: { price: string; change: number | undefined }) {
  return (
    <QText size={12} weight="med" color={changeColor(change)} numberOfLines={1}>
      {price} {fmtPct(change)}
    </QText>
  );
}
