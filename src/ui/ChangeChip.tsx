import { fmtPct } from '@/lib/numberFormat';
import { FigureChip } from './FigureChip';

export interface ChangeChipProps {
  /** In percent. No change counts as up. */
  pct: number;
  width?: number;
  height?: number;
  size?: number;
}

export function ChangeChip({ pct, width = 76, ...chip }: ChangeChipProps) {
  return <FigureChip {...chip} text={fmtPct(pct)} isUp={pct >= 0} style={{ width }} />;
}
