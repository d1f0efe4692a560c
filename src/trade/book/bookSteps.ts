import { venueDecimals, type MarketKind } from '@/lib/priceFormat';

/** How coarse the book is: 0 is the full one, each further step has one figure less. */
export type BookStep = 0 | 1 | 2 | 3;

export interface BookStepChoice {
  step: BookStep;
  /** Of a price in the book; below 0 for steps of 10, 100, … */
  decimals: number;
  /** The price step as a text. */
  label: string;
}

const STEPS: readonly BookStep[] = [0, 1, 2, 3];

/** The figures to which the venue rounds the prices of a coarser book. */
export const significantFigures = (step: BookStep): number => 5 - step;

/** What can be chosen for a market at this price. Never empty, and the full book comes first. */
export function bookSteps(price: number, szDecimals?: number, kind?: MarketKind): BookStepChoice[] {
  const known = price > 0 ? price : 1;
  const full = venueDecimals(known, szDecimals, kind);
  const byFigures = 4 - Math.floor(Math.log10(known));
  const choices = STEPS.map((step) => {
    // The venue cuts the decimals of cheap coins: their first coarser books are as fine as the full.
    // Whole prices it takes with any number of figures: above 100,000 the full book is finer.
    const decimals = step === 0 ? full : Math.min(full, byFigures - step);
    return { step, decimals, label: tickLabel(decimals) };
  });
  return choices.filter(({ label }, index) => label !== choices[index - 1]?.label);
}

/** The choice in force. One that the market does not offer counts as the next finer one. */
export const offeredStep = (choices: readonly BookStepChoice[], chosen: BookStep): BookStepChoice =>
  choices.findLast(({ step }) => step <= chosen)!;

const tickLabel = (decimals: number): string =>
  decimals > 0 ? `0.${'1'.padStart(decimals, '0')}` : String(10 ** -decimals);
