/** Without the "0x". */
const HEAD_CHARS = 4;
const TAIL_CHARS = 6;

export interface AddressParts {
  head: string;
  mid: string;
  tail: string;
}

/** People compare an address by its ends. Joined, the parts are the address. */
export function splitAddressForHighlight(address: string): AddressParts {
  const prefix = /^0x/i.test(address) ? 2 : 0;
  if (address.length - prefix <= HEAD_CHARS + TAIL_CHARS) {
    return { head: address, mid: '', tail: '' };
  }
  return {
    head: address.slice(0, prefix + HEAD_CHARS),
    mid: address.slice(prefix + HEAD_CHARS, -TAIL_CHARS),
    tail: address.slice(-TAIL_CHARS),
  };
}

/** For a sentence, where nobody compares it. */
export const shortWalletAddress = (address: string): string => {
  const whole = address.trim();
  return whole.length > 10 ? `${whole.slice(0, 6)}…${whole.slice(-4)}` : whole;
};
