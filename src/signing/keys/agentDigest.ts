/*
 * Turns an action's hash into the digest to sign. The parts that do not depend on the action are
 * hashed on the first call and kept; the network only picks the hash of the source.
 */
import { keccak_256 } from '@noble/hashes/sha3.js';
import { concatBytes, utf8ToBytes } from '@noble/hashes/utils.js';

/** What an agent key signs for the venue: the EIP-712 message that carries an action's hash. */
export function agentDigest(connectionId: Uint8Array, isMainnet: boolean): Uint8Array {
  const { prefix, typeHash, mainnet, testnet } = (parts ??= hashFixedParts());
  // The order follows the type's text: source, then connectionId.
  const struct = keccak_256(concatBytes(typeHash, isMainnet ? mainnet : testnet, connectionId));
  return keccak_256(concatBytes(prefix, struct));
}

let parts: ReturnType<typeof hashFixedParts> | undefined;

function hashFixedParts() {
  const hashText = (text: string) => keccak_256(utf8ToBytes(text));
  const chainId = new Uint8Array(32);
  // Big-endian in the last two of 32 bytes: 1337 >> 8 is 5, 1337 & 0xff is 57, and 5 * 256 + 57 is
  // 1337.
  chainId.set([1337 >> 8, 1337 & 0xff], 30); // the same on both networks
  const noContract = new Uint8Array(32);
  const domain = keccak_256(
    concatBytes(
      hashText(
        'EIP712Domain(string name,string version,uint256 chainId,address verifyingContract)',
      ),
      hashText('Exchange'),
      hashText('1'),
      chainId,
      noContract,
    ),
  );
  return {
    prefix: concatBytes(Uint8Array.of(0x19, 0x01), domain),
    typeHash: hashText('Agent(string source,bytes32 connectionId)'),
    mainnet: hashText('a'),
    testnet: hashText('b'),
  };
}
