import { hydrateChartPrefs } from './intervals/chartPrefs';

/** Reads what the charts remember on this device. */
export function startChart(): void {
  void hydrateChartPrefs();
}
