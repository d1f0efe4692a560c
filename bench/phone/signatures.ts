/*
 * Times the preparation, the first signed order and 20 later ones, then prints them as JSON. This
 * order matters: signing before the preparation would change what `first` measures.
 */
import { prepareSigning } from '@/signing/keys/prepareSigning';
import { signedBody } from './signedBody';

/** The engine's only way to say something. */
declare const print: (text: string) => void;

const LATER = 20;

const standstill = timed(prepareSigning);
const first = timed(() => signedBody(1));
const later = timed(() => {
  for (let nonce = 2; nonce < 2 + LATER; nonce++) signedBody(nonce);
});
print(JSON.stringify({ standstill, first, later: later / LATER }));

function timed(run: () => void): number {
  const start = Date.now();
  run();
  return Date.now() - start;
}
