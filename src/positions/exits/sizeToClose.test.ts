import { beforeEach, expect, test, vi } from 'vitest';
import { sizeToClose } from './sizeToClose';

const venue = vi.hoisted(() => ({
  arePositionsCurrent: vi.fn(),
  fetchDexAccountWithPosition: vi.fn(),
}));
vi.mock('@/venue/userAccount', () => venue);

beforeEach(() => vi.resetAllMocks());

const position = { id: 'p1', symbol: 'xyz:TSLA', side: 'short', size: 2, mark: 100 } as const;

test.each([
  ['as it was read, when nothing has changed since', true, null, 3],
  ['as it is read now, when something has', false, { szi: -5 }, 5],
  ['the largest known, when it cannot be read', false, new Error('no answer'), 4],
  ['the largest known, when the venue has it no more on this side', false, { szi: 1 }, 4],
])('the size is %s', async (_, isCurrent, answer, size) => {
  venue.arePositionsCurrent.mockReturnValue(isCurrent);
  if (answer instanceof Error) venue.fetchDexAccountWithPosition.mockRejectedValue(answer);
  else venue.fetchDexAccountWithPosition.mockResolvedValue({ position: answer });
  expect(await sizeToClose('0xaa', position, { venue: 3, others: [2, 4] })).toBe(size);
  expect(venue.fetchDexAccountWithPosition).toHaveBeenCalledTimes(isCurrent ? 0 : 1);
});
