import { useState } from 'react';
import type { TradeRow } from './tradeRow';
import { tradeTapeRows, type TradeTapeRow } from './tradeTape';

export function useTradeTape(trades: readonly TradeRow[]): readonly TradeTapeRow[] {
  const [tape, setTape] = useState(() => ({ trades, rows: tradeTapeRows(trades) }));
  if (tape.trades === trades) return tape.rows;
  const rows = tradeTapeRows(trades, tape.rows);
  setTape({ trades, rows });
  return rows;
}
