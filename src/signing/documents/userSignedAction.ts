import type { VenueAction } from '../actions/venueAction';
import type { TypedDocument } from './typedDocuments';

/**
 * The action that goes with a document signed by the main wallet. It is made of what was signed,
 * never of what was meant: the venue recovers the signer from these very fields.
 */
export const userSignedAction = (
  type: string,
  { domain, message }: Pick<TypedDocument, 'domain' | 'message'>,
): VenueAction => {
  const { hyperliquidChain, ...fields } = message;
  return {
    type,
    hyperliquidChain: hyperliquidChain!,
    signatureChainId: `0x${domain.chainId.toString(16)}`,
    ...fields,
  };
};
