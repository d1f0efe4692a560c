import type { TermsStatus } from '@contract/backend';
import { useMutation, useQuery } from '@tanstack/react-query';
import { answerOrTell, api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { sessionWatch } from '@/core/intentSession';

/** Of the terms that the app asks its users to accept. */
export const TERMS_VERSION = '2026-08-30';
/** The highest fee of the app that they disclose. */
export const DISCLOSED_MAX_BUILDER_FEE = '0.06%';

export const termsQueryKey = ['legal', 'terms'] as const;
const FRESH_MS = 300_000;

export const useTermsStatus = (enabled: boolean) =>
  useQuery({
    queryKey: termsQueryKey,
    queryFn: () => answerOrTell(api.GET('/v1/legal/terms'), 'Terms status unavailable.'),
    enabled,
    staleTime: FRESH_MS,
  });

export const useAcceptTerms = () => useMutation({ mutationFn: acceptTerms });

export async function acceptTerms(): Promise<TermsStatus> {
  const isSameUser = sessionWatch();
  const status = await answerOrTell(
    api.POST('/v1/legal/terms/accept', { body: { version: TERMS_VERSION } }),
    'Could not record your acceptance.',
  );
  if (isSameUser()) queryClient.setQueryData(termsQueryKey, status);
  return status;
}
