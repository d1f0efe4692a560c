import { Redirect } from 'expo-router';
import { useRouteParams } from '@/ui/frame/useRouteParams';

export default function TradeRoomRoute() {
  const { symbol = 'BTC' } = useRouteParams();
  return <Redirect href={{ pathname: '/qelmarket/[symbol]', params: { symbol } }} />;
}
