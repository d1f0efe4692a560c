/** `npm run sandbox:try`: one trade from sign-in to close, without the app. Whose fault is it? */
import { startSandbox } from './start';
import { Trader } from './trader';

/**
 * An error in `trade` skips the good news, closes the sandbox and then reaches the handler at the
 * end.
 */
async function main() {
  const { origin, close } = await findSandbox();
  try {
    await trade(new Trader(origin, 'try@sandbox.test'));
    console.log('\nThe world works: look for the fault in the app.');
  } finally {
    await close();
  }
}

/** The one that runs, else one of its own for as long as this takes. */
async function findSandbox() {
  // An empty SANDBOX_PORT counts as unset here and gives 8787.
  const origin = `http://127.0.0.1:${process.env.SANDBOX_PORT || 8787}`;
  // Another server on this port may answer as well, with a page.
  const isThere = await fetch(`${origin}/health`)
    .then((answer) => answer.json())
    .then(
      () => true,
      () => false,
    );
  // A sandbox that ran before must go on running, so closing it does nothing.
  if (isThere) return { origin, close: async () => {} };
  console.log(`No sandbox answers at ${origin}: this runs in one of its own.`);
  // No port is passed, so it takes any free one, and the caller must use the origin returned here.
  return startSandbox({ print: console.log });
}

/**
 * The order matters: the agent and the fee are approved before the first order, and the closing
 * sale needs the purchase before it.
 */
async function trade(trader: Trader) {
  const say = (step: string, answer: unknown) =>
    console.log(`${step.padEnd(18)} ${JSON.stringify(answer)}`);

  await trader.signIn();
  say('sign in', trader.address);
  say('approve an agent', await trader.approveAgent());
  say('approve the fee', (await trader.approveBuilderFee()).status);

  const { levels } = await trader.read('l2Book', { coin: 'BTC' });
  const [bid, ask] = [Number(levels[0][0]?.px), Number(levels[1][0]?.px)];
  say('bid and ask', [bid, ask]);
  // One percent above the ask, so that the order still fills if the price moves a little: an ask
  // of 50000 gives a limit of 50500.
  const bought = { a: 0, b: true, p: price(ask * 1.01), s: SIZE, r: false, t: taking };

  // Ten percent below the bid, far enough to rest in the book instead of filling: 45000 for a bid
  // of 50000.
  const [resting] = await trader.order([{ ...bought, p: price(bid * 0.9), t: waiting }]);
  say('rest a bid', resting);
  // If the bid did not rest, the cancel goes out for order 0, and the printed answer shows what
  // the venue makes of it.
  const o = typeof resting === 'object' && 'resting' in resting ? resting.resting.oid : 0;
  say('cancel it', await trader.post(trader.sign({ type: 'cancel', cancels: [{ a: 0, o }] })));

  say('buy at market', await trader.order([bought]));
  const position = async () => {
    const { assetPositions } = await trader.read('clearinghouseState', { user: trader.address });
    return assetPositions.find(({ position: { coin } }) => coin === 'BTC')?.position ?? null;
  };
  say('the position', await position());
  // The same size the other way, one percent below the earlier bid. Being reduce-only, it can
  // close the position but not open a short one.
  const sold = { ...bought, b: false, p: price(bid * 0.99), r: true };
  say('close it', await trader.order([sold]));
  // Asked anew, because the answer to the order alone does not prove that the position is gone.
  const left = await position();
  say('what is left', left);
  if (left) throw new Error('The position is still open.');
}

const SIZE = '0.001';
/**
 * `Ioc` fills at once and drops the rest, `Gtc` stays in the book until filled or cancelled.
 */
const taking = { limit: { tif: 'Ioc' } } as const;
const waiting = { limit: { tif: 'Gtc' } } as const;

/** The venue takes five figures. */
const price = (value: number) => `${Number(value.toPrecision(5))}`;

main().catch((error: unknown) => {
  console.error(
    `\n${error instanceof Error ? error.message : error}\nThe fault is in the sandbox.`,
  );
  // Sets the code without ending the process, so that pending output is still written.
  process.exitCode = 1;
});
