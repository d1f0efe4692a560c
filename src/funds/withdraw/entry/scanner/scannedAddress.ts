import { isEnteredAddress } from '@/lib/checksumAddress';
import { isAddress } from '@/lib/hex';
import { POSTURE } from '@/settings/posture';
import { PERMIT_CHAIN } from '@/signing/documents/depositPermit';

const CHAIN_ID = String(PERMIT_CHAIN[POSTURE.network].chainId);

/** Why the text of a code is no address that USDC can go to. */
export type ScanRefusal = keyof typeof SCAN_REFUSALS;

export const SCAN_REFUSALS = {
  unsupported_scheme: 'withdraw.scanWrongNetwork',
  tron_address: 'withdraw.scanWrongNetwork',
  solana_address: 'withdraw.scanWrongNetwork',
  ens_unsupported: 'withdraw.scanEnsUnsupported',
  bad_checksum: 'withdraw.scanBadChecksum',
  missing_recipient: 'withdraw.scanNoRecipient',
  wrong_chain: 'withdraw.scanWrongChain',
  unrecognized: 'withdraw.scanUnrecognized',
} as const;

export type ScannedCode = { address: string } | { refusal: ScanRefusal };

const BASE58 = '[1-9A-HJ-NP-Za-km-z]';
const TRON = new RegExp(`^T${BASE58}{33}$`);
const SOLANA = new RegExp(`^${BASE58}{32,44}$`);
/** An address behind a coin's name, and no web page, ticket or Wi-Fi. */
const OTHER_COIN = /^[a-z]+:[a-z0-9]{25,}(\?|$)/i;
/**
 * `ethereum:pay-<target>@<chain>/<function>?<parameters>`: only the target has to be there. Some
 * wallets name Arbitrum in front.
 */
const PAYMENT =
  /^(?:ethereum|arbitrum):(?:pay-)?([^@/?]+)(?:@([^/?]*))?(?:\/([^?]*))?(?:\?(.*))?$/i;

/** Reads a plain address, and a payment request as wallets draw it. */
export function readScannedCode(code: string): ScannedCode {
  const text = code.trim();
  const [, target, chain, call, parameters = ''] = PAYMENT.exec(text) ?? [];
  if (target === undefined) return readAddress(text);
  if (chain !== undefined && chain !== CHAIN_ID) return { refusal: 'wrong_chain' };
  if (call === undefined) return readAddress(target);
  // The target is a token's contract then: what is sent to it is lost.
  const recipient = new URLSearchParams(parameters).get('address');
  return call === 'transfer' && recipient
    ? readAddress(recipient)
    : { refusal: 'missing_recipient' };
}

function readAddress(text: string): ScannedCode {
  if (isEnteredAddress(text)) return { address: text };
  if (isAddress(text)) return { refusal: 'bad_checksum' };
  if (/^[^\s/:]+\.eth$/i.test(text)) return { refusal: 'ens_unsupported' };
  if (TRON.test(text)) return { refusal: 'tron_address' };
  if (SOLANA.test(text)) return { refusal: 'solana_address' };
  return { refusal: OTHER_COIN.test(text) ? 'unsupported_scheme' : 'unrecognized' };
}
