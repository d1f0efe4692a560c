import { skipToken, useQuery } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router/react-navigation';
import { assetHistoryQuery } from './assetHistoryQuery';
import { fundingHistoryQuery, type FundingSpan } from './fundingHistoryQuery';

/** What came to this wallet and left it in 30 days, read for as long as the page is in front. */
export function useAssetHistory(address: string | null | undefined) {
  const query = assetHistoryQuery(address ?? '');
  return useQuery({
    ...query,
    queryFn: address ? query.queryFn : skipToken,
    subscribed: useIsFocused(),
  });
}

/** The same of what its positions have paid and received. */
export function useFundingHistory(address: string | null | undefined, span: FundingSpan) {
  const query = fundingHistoryQuery(address ?? '', span);
  return useQuery({
    ...query,
    queryFn: address ? query.queryFn : skipToken,
    subscribed: useIsFocused(),
  });
}

/** What is known of it already; reads nothing. */
export const useKnownFunding = (address: string | null | undefined, span: FundingSpan) =>
  useQuery({ ...fundingHistoryQuery(address ?? '', span), enabled: false }).data;
