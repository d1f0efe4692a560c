import { useMutation } from '@tanstack/react-query';
import { useExitSession } from '../exits/useExitSession';
import { submitSignedClose, type SignedCloseParams } from './submitSignedClose';

/** Closes a position at market, or a part of it. */
export function useSubmitSignedClose() {
  const openSession = useExitSession();
  return useMutation({
    mutationFn: (params: SignedCloseParams) => submitSignedClose(params, openSession()),
  });
}
