/*
 * Builds one fixed order, signs it and encodes the request; only the nonce and the expiry that
 * follows from it vary.
 */
import { encodeExchangeBody } from '@/execution/posting/exchangeBody';
import { buildOrderAction } from '@/signing/actions/orderActions';
import { signL1Action } from '@/signing/keys/privateKey';

export const KEY = '0123456789abcdef'.repeat(4);

/** From an order to the text that is posted. */
export function signedBody(nonce: number): string {
  const action = buildOrderAction({
    assetIndex: 0,
    isBuy: true,
    price: '97123',
    size: '0.001',
    reduceOnly: false,
    cloid: '0x000102030405060708090a0b0c0d0e0f',
  });
  // Nonce 1 gives 90001. Signature and body must carry the same value.
  const expiresAfter = nonce + 90_000;
  const signature = signL1Action(action, nonce, KEY, true, null, expiresAfter);
  return encodeExchangeBody({ action, nonce, signature, expiresAfter });
}
