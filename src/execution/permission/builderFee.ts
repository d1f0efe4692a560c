import { queryOptions, useMutation, useQuery } from '@tanstack/react-query';
import { useAuth } from '@/auth/authContext';
import { answerOf, api } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { PINNED_BUILDER_ADDRESS } from '@/settings/builder';
import { assertSigningAllowed } from '@/settings/posture';
import { validateApproveBuilderFeeTypedData } from '@/signing/documents/approvalDocuments';
import { signInTime } from '../posting/transferSignatureDeadline';
import type { SignTypedData } from '../posting/venueSubmits';

export const BUILDER_FEE_REFRESH_MS = 240_000;

/** The user's approval of the app's fee, and with it the switches that the backend sets. */
export const builderFeeQuery = queryOptions({
  queryKey: queryKeys.builderFee,
  queryFn: () => answerOf(api.GET('/v1/hyperliquid/builder-fee')),
});

export const useBuilderFee = (enabled: boolean) =>
  useQuery({ ...builderFeeQuery, enabled, refetchInterval: BUILDER_FEE_REFRESH_MS });

export function useApproveBuilderFee() {
  const { signTypedData } = useAuth();
  return useMutation({
    mutationFn: () => approveBuilderFee(signTypedData),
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
