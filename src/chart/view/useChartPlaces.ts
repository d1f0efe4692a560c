import { useTranslation } from 'react-i18next';
import { clamp } from '@/lib/clamp';
import { layoutChartOverlays, type ChartOverlayLayout } from '../model/overlayLayout';
import type { ChartOverlays } from '../overlays/chartOverlays';
import type { Drawing } from '../waiting/useKeptDrawing';
import { CHIP_HEIGHT_PX } from './PlotChip';

export const LAST_TAG_HEIGHT_PX = 20;

interface ChartPlacesNeeds {
  drawing: Drawing | null;
  /** The picture is an old one. */
  isExpired: boolean;
  price: number;
  entryPx?: number;
  decimals: number;
  overlays?: ChartOverlays;
  /** In a sheet there is no room for the size of the position. */
  compact: boolean;
}

/** Where on a picture its prices and the user's own trading stand. */
export interface ChartPlaces {
  layout: ChartOverlayLayout | null;
  /** Null while its line is out of view. */
  last: { price: number; y: number } | null;
  entry: { price: number; y: number } | null;
  /** Of the position's chips. */
  chipRows: number;
}

const NOWHERE: ChartPlaces = { layout: null, last: null, entry: null, chipRows: 0 };

export function useChartPlaces({
  drawing,
  isExpired,
  price,
  entryPx = 0,
  decimals,
  overlays,
  compact,
}: ChartPlacesNeeds): ChartPlaces {
  const { t } = useTranslation('qel');
  const texts = {
    limit: t('terminal.limit'),
    order: t('terminal.order'),
    pnl: t('chart.pnl'),
    liq: t('chart.liq'),
  };
  const layout =
    drawing && overlays
      ? layoutChartOverlays({ ...drawing, isExpired, overlays, decimals, texts })
      : null;
  if (!drawing) return NOWHERE;

  const { model } = drawing;
  const { paneH, latest, atLatest } = model;
  const lastPrice = price > 0 ? price : isExpired ? 0 : latest.close;
  const lastY = clamp(model.y(lastPrice), paneH * 0.02, paneH * 0.98);
  const entryY = entryPx > 0 ? model.y(entryPx) : NaN;
  const hasEntry = entryY >= 0 && entryY <= paneH;
  return {
    layout,
    last: atLatest && lastPrice > 0 ? { price: lastPrice, y: lastY } : null,
    entry: hasEntry ? { price: entryPx, y: entryY } : null,
    chipRows: layout?.position && hasEntry ? (compact ? 1 : 2) : 0,
  };
}

/** The heights that are taken by tags and chips. */
export function takenHeights({ layout, last, entry, chipRows }: ChartPlaces) {
  const chipAt = (y: number, rows = 1) => ({
    top: y - CHIP_HEIGHT_PX / 2,
    height: CHIP_HEIGHT_PX * Math.max(1, rows),
  });
  return [
    ...(last ? [{ top: last.y - LAST_TAG_HEIGHT_PX / 2, height: LAST_TAG_HEIGHT_PX }] : []),
    ...(entry ? [chipAt(entry.y, chipRows)] : []),
    ...(layout?.orders ?? []).map(({ y }) => chipAt(y)),
    ...(layout?.liq ? [chipAt(layout.liq.y)] : []),
  ];
}
