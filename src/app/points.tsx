import { Redirect } from 'expo-router';
import { pageOnRequest } from '@/shell/pageOnRequest';

export default pageOnRequest(
  async () => (await import('@/legacy/entry/olderFamily')).PointsScreen,
  function PointsRoute() {
    return <Redirect href="/qelpoints" />;
  },
);
