/*
 * Plays the wallet for a key that is kept here: it names its address, or signs a text or a typed
 * document. `isWalletRequest` has to pass first, because `askWallet` takes the parameters apart
 * without checking them.
 */
import type { WalletRequest } from '@contract/login';
import type { Addr, Doc, Hex } from '@contract/notation';
import { hexToBytes } from '@noble/hashes/utils.js';
import { joinSig, personalDigest, signDigest, typedDataDigest } from '../keys';
import { isText } from '../server/fields';
import { Refusal } from '../server/reply';

/** Signs whatever it is shown, as a wallet does once its user has agreed. */
export function askWallet(
  { address, key }: { address: Addr; key: Uint8Array },
  request: WalletRequest,
): Addr[] | Hex {
  switch (request.method) {
    case 'eth_accounts':
      return [address];
    case 'personal_sign': {
      const [message, signer] = request.params;
      checkSigner(signer, address);
      return sign(() => personalDigest(hexToBytes(message.slice(2))), key);
    }
    case 'eth_signTypedData_v4': {
      // The signer comes first here but second in `personal_sign`.
      const [signer, document] = request.params;
      checkSigner(signer, address);
      return sign(() => typedDataDigest(JSON.parse(document) as Doc), key);
    }
    default:
      throw new Refusal(400, 'INVALID_INPUT', 'The wallet has no such method.');
  }
}

export function isWalletRequest(body: unknown) {
  const { method, params } = (body ?? {}) as Record<string, unknown>;
  // The typed document must therefore arrive as JSON text, not as an object. An unknown method
  // with two texts passes here and is refused by `askWallet`.
  const isSigning = Array.isArray(params) && params.length === 2 && params.every(isText);
  return method === 'eth_accounts' || (isText(method) && isSigning);
}

/**
 * Takes a function, not a finished digest, so that broken hex or JSON fails inside the `try` and
 * becomes a 400.
 */
function sign(digest: () => Uint8Array, key: Uint8Array): Hex {
  try {
    return joinSig(signDigest(digest(), key));
  } catch (error) {
    throw new Refusal(400, 'INVALID_INPUT', `The wallet cannot read this: ${error}`);
  }
}

function checkSigner(signer: string, address: Addr) {
  // The wallet's address is in lower case, so a signer written with capitals still matches.
  if (signer.toLowerCase() === address) return;
  throw new Refusal(400, 'INVALID_INPUT', 'This is not an address of the wallet.');
}
