import { Redirect, useLocalSearchParams } from 'expo-router';

export default function TradeRoomRoute() {
  const { symbol = 'BTC' } = useLocalSearchParams<{ symbol?: string | string[] }>();
  const first = Array.isArray(symbol) ? symbol[0] : symbol;
  return <Redirect href={{ pathname: '/qelmarket/[symbol]', params: { symbol: first } }} />;
}
