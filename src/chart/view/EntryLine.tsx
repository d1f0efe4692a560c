import { StyleSheet, View } from 'react-native';
import { fmtPrice } from '@/lib/priceFormat';
import { qel } from '@/ui/tokens';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { useLiveMarkSelect } from '@/venue/prices/useLiveMarks';
import type { Tone } from '../overlays/chartOverlays';
import { pnlTone, positionChip, venueLivePnl } from '../overlays/positionChips';
import { LevelLine } from './LevelLine';
import { CHIP_HEIGHT_PX, PlotChip } from './PlotChip';
import { PriceTag } from './PriceTag';

interface EntryLineProps {
  coin: string;
  price: number;
  y: number;
  width: number;
  decimals: number;
  position: VenuePositionMeta | null;
  /** Where the venue has told no profit. */
  tone?: Tone;
}

/** Where the user's position was entered, in the colour of what it has brought. */
export function EntryLine({
  coin,
  price,
  y,
  width,
  decimals,
  position,
  tone = 'up',
}: EntryLineProps) {
  const hasPnl = position?.unrealizedPnl !== undefined;
  const shownTone = useLiveMarkSelect(hasPnl ? coin : null, (mark) => {
    const pnl = venueLivePnl(position, mark);
    return pnl === null ? tone : pnlTone(pnl);
  });
  const color = qel[shownTone];
  return (
    <>
      <LevelLine y={y} width={width} color={color} dash="6,3" />
      <PriceTag y={y} text={fmtPrice(price, decimals)} color={color} frame={color} />
    </>
  );
}

interface LivePositionChipProps {
  coin: string;
  position: VenuePositionMeta | null;
  szDecimals?: number;
  label: string;
  /** With 2 the size stands under the profit. */
  rows: number;
  top: number;
}

export function LivePositionChip({
  coin,
  position,
  szDecimals,
  label,
  rows,
  top,
}: LivePositionChipProps) {
  // As it reads: a mark that moves less than a cent redraws nothing.
  const pnlText = useLiveMarkSelect(coin, (mark) => {
    const pnl = venueLivePnl(position, mark);
    const chip = positionChip(position, szDecimals, { pnl, pnlLabel: label });
    return chip && `${chip.tone}:${chip.pnlText}`;
  });
  const chip = positionChip(position, szDecimals, { pnlLabel: label });
  if (!chip || !pnlText) return null;
  const color = pnlText.startsWith('up:') ? qel.up : qel.down;
  return (
    <View style={[styles.chips, { top }]}>
      <PlotChip text={pnlText.slice(pnlText.indexOf(':') + 1)} color={qel.bg} fill={color} />
      {rows > 1 && <PlotChip text={chip.sizeText} color={color} frame={color} />}
    </View>
  );
}

export const positionBand = (entryY: number, rows: number) => ({
  top: entryY - CHIP_HEIGHT_PX / 2,
  bottom: entryY - CHIP_HEIGHT_PX / 2 + CHIP_HEIGHT_PX * Math.max(1, rows),
});

const styles = StyleSheet.create({
  chips: { position: 'absolute', zIndex: 1, left: 8, alignItems: 'flex-start' },
});
