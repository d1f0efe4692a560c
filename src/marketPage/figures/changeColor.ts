import { qel } from '@/ui/tokens';

export function changeColor(change: number | undefined): string {
  if (change === undefined) return qel.sub;
  return change >= 0 ? qel.up : qel.down;
}
