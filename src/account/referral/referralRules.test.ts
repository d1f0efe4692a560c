import { expect, test } from 'vitest';
import { claimButtonState } from './claimButtonState';
import { normalizeReferralCode, referralCodeDisplay } from './referralCode';
import { referralUnlockCard } from './referralUnlockCard';

const LONG = 'a'.repeat(33);

test.each([
  [' ab-c 12 ', 'abc12', 'ABC12'],
  ['abc123', 'abc123', 'ABC123'],
  ['ab c', 'abc', 'ABC'],
  ['https://x.test/i/x9k2', 'X9K2', 'X9K2'],
  ['Join me: https://x.test/i/x9k2?a=1', 'X9K2', 'X9K2'],
  [`x/i/${LONG}`, `xi${LONG}`, `XI${LONG.toUpperCase()}`],
  ['Vİp ı', 'VIpI', 'VIPI'],
  ['', '', ''],
])('"%s" stands in the box as "%s" and is sent as "%s"', (typed, shown, sent) => {
  expect(referralCodeDisplay(typed)).toBe(shown);
  expect(normalizeReferralCode(typed)).toBe(sent);
});

const NOW = Date.parse('2026-06-02T12:00:00Z');
const claimedAgo = (minutes: number, status = 'paid') => ({
  payoutsEnabled: true,
  claimableUsd: 12,
  lastClaim: { status, createdAt: new Date(NOW - minutes * 60_000).toISOString() },
});

test.each([
  [
    { payoutsEnabled: true, claimableUsd: 9.99 },
    { kind: 'claim', enabled: false },
  ],
  [
    { payoutsEnabled: true, claimableUsd: 10 },
    { kind: 'claim', enabled: true },
  ],
  [{ ...claimedAgo(1, 'queued'), payoutsEnabled: false }, { kind: 'hidden' }],
  [claimedAgo(9999, 'submitted'), { kind: 'processing' }],
  [claimedAgo(60), { kind: 'cooldown', hoursLeft: 23 }],
  [claimedAgo(24 * 60 - 1, 'failed'), { kind: 'cooldown', hoursLeft: 1 }],
  [claimedAgo(24 * 60), { kind: 'claim', enabled: true }],
  [
    { ...claimedAgo(0), lastClaim: { status: 'paid', createdAt: 'lately' } },
    { kind: 'claim', enabled: true },
  ],
])('%j offers %j', (facts, state) => {
  expect(claimButtonState({ ...facts, nowMs: NOW })).toEqual(state);
});

test.each([
  [{ codeUnlocked: true }, { kind: 'unlocked' }],
  [{}, { kind: 'locked-unknown-threshold' }],
  [{ unlockVolumeUsd: '-1' }, { kind: 'locked-unknown-threshold' }],
  [
    { unlockVolumeUsd: '1000', lifetimeVolume: '250' },
    { kind: 'locked', targetUsd: 1000, remainingUsd: 750, progressPct: 25 },
  ],
  [
    { unlockVolumeUsd: '1000', lifetimeVolume: '2000' },
    { kind: 'locked', targetUsd: 1000, remainingUsd: 0, progressPct: 100 },
  ],
])('%j is %j', (summary, card) => {
  expect(referralUnlockCard(summary)).toEqual(card);
});
