import { pageOnRequest } from '@/shell/pageOnRequest';

/** Otherwise never drawn: the entry gate stands in its place. */
export default pageOnRequest(
  async () => (await import('@/legacy/entry/olderFamily')).PortfolioScreen,
);
