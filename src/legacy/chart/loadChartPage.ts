import { chartPage } from './chartPage';

let page: string | null = null;

/** Comes with the first chart. */
export async function loadChartPage(): Promise<string> {
  page ??= chartPage((await import('../../../assets/chart/library.json')).code);
  return page;
}
