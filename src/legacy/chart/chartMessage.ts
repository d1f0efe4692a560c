import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';

/** The candle under the crosshair. */
export interface CrossReadout {
  o: number;
  h: number;
  l: number;
  c: number;
  v: number;
}

export type ChartMessage = { type: 'ready' } | { type: 'cross'; readout: CrossReadout | null };

/** What the chart's page has posted; null for what is none of its messages. */
export function parseChartMessage(text: string): ChartMessage | null {
  const message = parsedJson(text);
  if (!isRecord(message)) return null;
  const { type, o, h, l, c, v } = message;
  if (type === 'ready') return { type };
  if (type !== 'cross') return null;
  const hasValues = [o, h, l, c, v].every(Number.isFinite);
  return { type, readout: hasValues ? ({ o, h, l, c, v } as CrossReadout) : null };
}
