import { useMutation } from '@tanstack/react-query';
import { useOrderSession } from '../permission/useOrderSession';
import { submitSignedClose, type SignedCloseParams } from './submitSignedClose';

/** Closes a position at market, or a part of it. */
export function useSubmitSignedClose() {
  const openSession = useOrderSession();
  return useMutation({
    mutationFn: (params: SignedCloseParams) => submitSignedClose(params, openSession()),
  });
}
