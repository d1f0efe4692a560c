import { secp256k1 } from '@noble/curves/secp256k1.js';
import { hexToBytes } from '@/lib/hex';
import { prepareSigning } from '@/signing/keys/prepareSigning';
import { timesAsLong, type Bench } from './bench';
import { prepareForPhone } from './phone/engine';
import { KEY, signedBody } from './phone/signedBody';

const benches: Bench[] = [
  { name: 'order-signature', mark: 1.15, measure: orderAgainstBareSignature },
  { name: 'first-signature', mark: 1.5, measure: firstAgainstLaterSignatures },
];

export default benches;

/** From an order to its signed request, against the curve's own work on a ready digest. */
function orderAgainstBareSignature(): number {
  prepareSigning();
  const secretKey = hexToBytes(KEY);
  const digest = new Uint8Array(32);
  let digests = 0;
  const bare = () => {
    new DataView(digest.buffer).setUint32(0, digests++); // the same one again would be quicker
    secp256k1.sign(digest, secretKey, { prehash: false, format: 'recovered' });
  };
  let nonce = 1.7e12;
  return timesAsLong(() => signedBody(nonce++), bare);
}

/** In milliseconds. */
interface PhoneTimes {
  standstill: number;
  first: number;
  later: number;
}

/** On the phone's engine: whether the preparation in idle time spares the first order the wait. */
async function firstAgainstLaterSignatures(): Promise<number> {
  const phone = await prepareForPhone('bench/phone/signatures.ts');
  // Its clock counts whole milliseconds, which several starts even out.
  const starts = Array.from({ length: 8 }, () => phone.run() as PhoneTimes);
  phone.dispose();
  const standstill = Math.min(...starts.map((start) => start.standstill));
  console.log(`the app stands still for ${standstill} ms before it, while the tables are built`);
  const sum = (side: keyof PhoneTimes) => starts.reduce((total, start) => total + start[side], 0);
  return sum('first') / sum('later');
}
