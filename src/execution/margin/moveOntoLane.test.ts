import { expect, test, vi } from 'vitest';
import type { DexAccount } from '@/venue/account/clearinghouse';
import { VenueTimeoutError } from '../posting/venueErrors';
import { postDexTransfer, type SignedDexTransfer } from './dexTransfer';
import { moveOntoLane } from './moveOntoLane';

vi.mock('./dexTransfer');
vi.mock('./laneShowsMove', () => ({ laneShowsMove: async () => false }));

test('of two transfers the second is lost: the first one is not passed off as no change', async () => {
  vi.mocked(postDexTransfer)
    .mockResolvedValueOnce(undefined)
    .mockRejectedValueOnce(new VenueTimeoutError());
  const transfers = ['30.00', '50.00'].map((amount) => ({ move: { amount } }) as SignedDexTransfer);
  const owner = { wallet: '0xabcd', generation: 0, isSignedIn: () => true };
  const lane = { dex: '' } as DexAccount;
  await expect(moveOntoLane(owner, lane, transfers, () => false)).rejects.toThrow(
    "The transfer of 80.00 USDC to this market's account wasn't confirmed",
  );
});
