import { expect, test, vi } from 'vitest';
import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { sessionWatch } from '@/core/intentSession';
import { purgePrivateStateSync } from './boundaryReset';

test('whatever a reset sets off finds that its user is gone', () => {
  const isSameUser = sessionWatch();
  const reset = vi.fn(isSameUser);
  registerAuthBoundaryIdentityResetter(reset);
  purgePrivateStateSync();
  expect(reset).toHaveReturnedWith(false);
});
