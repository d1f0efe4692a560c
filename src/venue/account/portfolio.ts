import { isRecord } from '@/lib/record';
import { accept, asSent, isDecimal, readableRows } from '../answers';

/** The venue's record of what an account was worth and has earned, by windows of time. */
export type PortfolioWindows = [window: string, curves: PortfolioCurves][];

interface PortfolioCurves {
  accountValueHistory: CurvePoint[];
  pnlHistory: CurvePoint[];
}

/** Epoch milliseconds and a decimal text. */
export type CurvePoint = [at: number, value: string];

const NEEDED = ['day', 'week', 'month', 'allTime'];

/** All windows that can be read, with those that are needed among them. */
export const parsePortfolioWindows = (answer: unknown): PortfolioWindows =>
  accept(readableRows(answer, asSent(isWindow), 'portfolio'), hasNeeded, 'portfolio');

const hasNeeded = (windows: unknown): windows is PortfolioWindows =>
  NEEDED.every((name) => (windows as PortfolioWindows).some(([window]) => window === name));

const isWindow = (entry: unknown): entry is PortfolioWindows[number] =>
  isPair(entry) &&
  typeof entry[0] === 'string' &&
  isRecord(entry[1]) &&
  isCurve(entry[1].accountValueHistory) &&
  isCurve(entry[1].pnlHistory);

const isCurve = (points: unknown): boolean =>
  Array.isArray(points) &&
  points.every((point) => isPair(point) && Number.isFinite(point[0]) && isDecimal(point[1]));

const isPair = (value: unknown): value is [unknown, unknown] =>
  Array.isArray(value) && value.length === 2;
