import { fmtPct } from '@/lib/numberFormat';
import { changeColor } from '@/ui/changeColor';
import { QText } from '@/ui/QText';

/** The price in the header, once the large one has been scrolled away. */
export function HeaderPrice({ price, change }: { price: string; change: number | undefined }) {
  return (
    <QText size={12} weight="med" color={changeColor(change)} numberOfLines={1}>
      {price} {fmtPct(change)}
    </QText>
  );
}
