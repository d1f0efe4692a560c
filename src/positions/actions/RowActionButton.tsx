import { PanelButton, type PanelButtonProps } from '@/ui/controls/PanelButton';
import { useRowActionBusy, type RowAction } from './rowActions';

interface RowActionButtonProps extends Omit<PanelButtonProps, 'busy'> {
  kind: RowAction;
  symbol: string;
  positionId: string;
}

/** Spins for as long as its action runs, wherever that was started. */
export function RowActionButton({ kind, symbol, positionId, ...button }: RowActionButtonProps) {
  return <PanelButton {...button} busy={useRowActionBusy(kind, [symbol, positionId])} />;
}
