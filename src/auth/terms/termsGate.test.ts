import type { TermsStatus } from '@contract/backend';
import { expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { advanceIntentSession } from '@/core/intentSession';
import { assertTermsAccepted, termsAccepted, termsNeedRefresh } from './termsGate';
import { acceptTerms, TERMS_VERSION } from './termsStatus';

const status = (accepted: unknown, acceptedVersion: string) =>
  ({ accepted, acceptedVersion, currentVersion: 'b' }) as TermsStatus;

test.each([
  [undefined, false, false],
  [status(false, 'a'), false, false],
  [status('true', 'a'), false, false],
  [status(true, 'a'), true, true],
  [status(true, 'b'), true, false],
])('%j: accepted %s, to be renewed %s', (known, isAccepted, isOld) => {
  expect(termsAccepted(known)).toBe(isAccepted);
  expect(termsNeedRefresh(known)).toBe(isOld);
});

test('an acceptance opens the gate at once, and for nobody else', async () => {
  const post = vi.spyOn(api, 'POST');
  post.mockResolvedValue({ data: status(true, TERMS_VERSION) } as never);
  expect(() => assertTermsAccepted(queryClient)).toThrow('Accept the Terms of Service');
  const accepting = acceptTerms();
  advanceIntentSession();
  await accepting;
  expect(() => assertTermsAccepted(queryClient)).toThrow('Accept the Terms of Service');
  await acceptTerms();
  expect(() => assertTermsAccepted(queryClient)).not.toThrow();
});
