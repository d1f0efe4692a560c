import type { PaperOrder, QuoteRequest } from '@contract/backend';
import { useMutation } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';

/** What the backend expects an order to fill at. Also asked for a signed order without a live price. */
export const useQuote = () =>
  useMutation({
    mutationFn: (order: QuoteRequest) => answerOf(api.POST('/v1/orders/quote', { body: order })),
  });

/** A paper trade, always at market: what a preview build does in place of a signed order. */
export const useSubmitOrder = () =>
  useMutation({
    mutationFn: (order: PaperOrder) => answerOf(api.POST('/v1/orders/submit', { body: order })),
    onSuccess: () => invalidate(queryKeys.positions, queryKeys.orders),
  });

/** Closes a paper position: the given share of it (above 0, up to "1"), or all. */
export const useClosePosition = () =>
  useMutation({
    mutationFn: ({ id, fraction }: { id: string; fraction?: string }) =>
      answerOf(
        api.POST('/v1/positions/{id}/close', { params: { path: { id } }, body: { fraction } }),
      ),
    onSuccess: () => invalidate(queryKeys.positions),
  });
