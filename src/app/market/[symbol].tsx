import { Redirect } from 'expo-router';
import { pageOnRequest } from '@/shell/pageOnRequest';
import { useRouteParams } from '@/ui/frame/useRouteParams';

export default pageOnRequest(
  async () => (await import('@/legacy/entry/olderFamily')).TradeRoom,
  function TradeRoomRoute() {
    const { symbol = 'BTC' } = useRouteParams();
    return <Redirect href={{ pathname: '/qelmarket/[symbol]', params: { symbol } }} />;
  },
);
