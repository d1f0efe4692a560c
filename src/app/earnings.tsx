import { HomeRedirect } from '@/shell/HomeRedirect';
import { pageOnRequest } from '@/shell/pageOnRequest';

export default pageOnRequest(
  async () => (await import('@/legacy/entry/olderFamily')).EarningsScreen,
  HomeRedirect,
);
