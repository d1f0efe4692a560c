import { fmtPct } from '@/lib/numberFormat';
import { changeColor } from '@/ui/changeColor';
import { QText } from '@/ui/QText';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { spotChange24hPct } from './dayChange';

interface LivePairChangeProps {
  /** The venue's name of the market. */
  coin: string;
  /** Until the live one has arrived. */
  fallback?: number | null;
}

/** The change in 24 hours, in percent. It alone is drawn again with each price. */
export function LivePairChange({ coin, fallback }: LivePairChangeProps) {
  const ctx = useHlAssetCtx(coin);
  const change = (ctx && spotChange24hPct(ctx.markPx, ctx.prevDayPx)) ?? fallback ?? undefined;
  return (
    <QText size={12} weight="med" color={changeColor(change)}>
      {fmtPct(change)}
    </QText>
  );
}
