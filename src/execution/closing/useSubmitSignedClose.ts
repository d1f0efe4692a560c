import { useMutation } from '@tanstack/react-query';
import { useAgentSession } from '../permission/useAgentSession';
import { submitSignedClose, type SignedCloseParams } from './submitSignedClose';

/** Closes a position at market, or a part of it. */
export function useSubmitSignedClose() {
  const openSession = useAgentSession();
  return useMutation({
    mutationFn: (params: SignedCloseParams) => submitSignedClose(params, openSession()),
  });
}
