import { expect, test } from 'vitest';
import { NO_READING, type Trouble } from '../reads/keptRead';
import type { LaneFeed } from '../reads/laneFeed';
import type { DexState } from './dexAccounts';
import { createLivePositions } from './livePositions';

const trouble = (isHeld: boolean): Trouble => ({ error: new Error('none'), isHeld });

test.each([
  ['was held back by the app', trouble(true), 'loading', false],
  ['has failed', trouble(false), 'error', true],
] as const)('a first read that %s', (_, reason, state, isLatestFailed) => {
  const feed = { peek: () => ({ ...NO_READING, trouble: reason }) } as Partial<LaneFeed<DexState>>;
  const positions = createLivePositions(feed as LaneFeed<DexState>, '0xabc', ['xyz']);
  expect(positions.state.getState()).toMatchObject({ state, isLatestFailed });
});
