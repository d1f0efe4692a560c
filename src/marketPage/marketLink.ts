import type { BookStep } from '@/trade/book/bookSteps';

export const TABS = [
  { name: 'price', label: 'markets.tabPrice' },
  { name: 'info', label: 'markets.tabInfo' },
  { name: 'data', label: 'markets.tabData' },
] as const;

export const SEGMENTS = [
  { name: 'book', label: 'markets.orderBook' },
  { name: 'depth', label: 'markets.depth' },
  { name: 'trades', label: 'markets.trades' },
] as const;

export type Tab = (typeof TABS)[number]['name'];
export type Segment = (typeof SEGMENTS)[number]['name'];

/** What a link asks for may be anything. Undefined: nothing that this page has. */
export const linkedTab = (tab: string | undefined): Tab | undefined =>
  TABS.find(({ name }) => name === tab)?.name;

/** Whoever names a segment wants to see one. */
export const linkedSegment = (seg: string | undefined): Segment | undefined =>
  seg ? (SEGMENTS.find(({ name }) => name === seg)?.name ?? 'book') : undefined;

export const linkedStep = (prec: string | undefined): BookStep =>
  /^[0-3]$/.test(prec ?? '') ? (Number(prec) as BookStep) : 0;
