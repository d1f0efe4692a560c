/*
 * Narrows the stored chart preferences to one coin and hands them out with setters already bound
 * to that coin. Stored indicator names pass through the known-name functions before anyone sees
 * them, and compact swaps the row of intervals for a fixed one.
 */
import { coinChartPrefs, useChartPrefs } from '../intervals/chartPrefs';
import { chartSeries } from '../intervals/chartSeries';
import { COMPACT_TF_ITEMS, resolveRow } from '../intervals/intervals';
import { knownMainIndicators, knownSubIndicator, type MainIndicator } from '../model/mainStudies';

/** What the user has chosen to see of a coin, and how to choose otherwise. */
export function useChartChoices(coin: string, compact: boolean) {
  const prefs = useChartPrefs();
  const { byCoin, custom, row, setCoinInterval, setCoinMainInds, setCoinSubInd } = prefs;
  const chosen = coinChartPrefs(byCoin, coin);
  const mainInds = knownMainIndicators(chosen.mainInds);
  const series = chartSeries(byCoin[coin]?.interval, custom, compact);
  return {
    series,
    /** The intervals to choose from at once. */
    row: compact ? COMPACT_TF_ITEMS : resolveRow(row, custom),
    mainInds,
    subInd: knownSubIndicator(chosen.subInd),
    setInterval: (label: string) => setCoinInterval(coin, label),
    // Writes a whole new list made from the filtered names: switching off the only one stores an
    // empty list, and a new one goes to the end.
    toggleMainInd: (name: MainIndicator) =>
      setCoinMainInds(
        coin,
        mainInds.includes(name) ? mainInds.filter((other) => other !== name) : [...mainInds, name],
      ),
    setSubInd: (name: string) => setCoinSubInd(coin, name),
  };
}
