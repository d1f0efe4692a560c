import { submitSignedClose } from '@/execution/closing/submitSignedClose';
import { readVenueOpenOrdersStrict, readVenuePositionsStrict } from '@/execution/exits/strictReads';
import { QUIET_ACCOUNT } from '@/venue/testing/accountAnswers';
import { againstSignature, WALLET } from './againstSignature';

/** From the call to the body at the network, with a device and a backend that answer at once. */
export const closeAgainstSignature = (): Promise<number> =>
  againstSignature((session, road) =>
    submitSignedClose(
      {
        symbol: 'COIN7',
        side: 'long',
        closeSize: '1',
        reviewedExitPrice: '100',
        quoteAgeMs: 0,
      },
      session,
      road,
    ),
  );

/** Each dex answers after the same time. */
export async function tenLanesAgainstOne(): Promise<number> {
  globalThis.fetch = async (_, init) => {
    await new Promise((resolve) => setTimeout(resolve, 40));
    const { type } = JSON.parse(String(init?.body)) as { type: string };
    return Response.json(QUIET_ACCOUNT[type]);
  };
  const lanes = Array.from({ length: 10 }, (_, lane) => (lane === 0 ? '' : `dex${lane}`));
  const timeOf = async (asked: string[]) => {
    const start = performance.now();
    await readVenuePositionsStrict(WALLET, asked);
    await readVenueOpenOrdersStrict(WALLET, asked);
    return performance.now() - start;
  };
  const ten: number[] = [];
  const one: number[] = [];
  for (let round = 0; round < 5; round += 1) {
    ten.push(await timeOf(lanes));
    one.push(await timeOf(['']));
  }
  return Math.min(...ten) / Math.min(...one);
}
