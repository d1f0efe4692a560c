import { queryOptions, useMutation, useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { PINNED_BUILDER_ADDRESS } from '@/settings/builder';
import { assertSigningAllowed } from '@/settings/posture';
import { validateApproveBuilderFeeTypedData } from '@/signing/documents/approvalDocuments';
import { signInTime } from '../posting/transferSignatureDeadline';
import type { SignTypedData } from '../posting/venueSubmits';
import { approvalTurns } from './approvalTurns';
import { useLinkedSession } from './useLinkedSession';

export const BUILDER_FEE_REFRESH_MS = 240_000;

/** The user's approval of the app's fee, and with it the switches that the backend sets. */
export const builderFeeQuery = queryOptions({
  queryKey: queryKeys.builderFee,
  queryFn: () => answerOf(api.GET('/v1/hyperliquid/builder-fee')),
});

export const useBuilderFee = (enabled: boolean) =>
  useQuery({ ...builderFeeQuery, enabled, refetchInterval: BUILDER_FEE_REFRESH_MS });

/** No exit waits for them: its order names no builder whose fee is not approved. */
const feeTurns = approvalTurns();

export function useApproveBuilderFee() {
  const linkedSession = useLinkedSession();
  return useMutation({
    async mutationFn() {
      const { signTypedData } = await linkedSession();
      await feeTurns.take(async () => {
        const { status } = await answerOf(api.GET('/v1/hyperliquid/builder-fee'));
        if (status !== 'approved') await approveBuilderFee(signTypedData);
      });
    },
    onSuccess: () => invalidate(queryKeys.builderFee),
  });
}

/** Has the main wallet approve the fee of the build's own builder, up to the app's cap. */
export async function approveBuilderFee(signTypedData: SignTypedData) {
  assertSigningAllowed('approveBuilderFee');
  const { typedData, nonce } = await answerOf(
    api.POST('/v1/hyperliquid/approve-builder-fee/prepare'),
  );
  const document = validateApproveBuilderFeeTypedData(typedData, {
    expectedBuilder: PINNED_BUILDER_ADDRESS,
    nonce,
  });
  const body = { nonce, signature: await signInTime(signTypedData, document) };
  return answerOf(api.POST('/v1/hyperliquid/approve-builder-fee/submit', { body }));
}
