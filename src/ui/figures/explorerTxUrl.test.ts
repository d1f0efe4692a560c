import { beforeEach, expect, test, vi } from 'vitest';
import { explorerTxUrl } from './explorerTxUrl';

const HASH = `0x${'aB'.repeat(32)}`;
const { hosts } = vi.hoisted(() => ({ hosts: { arbitrum: '' } }));

vi.mock('@/settings/hosts', () => ({
  HL_HOSTS: { testnet: { explorerUi: 'https://web/explorer' } },
  get ARBITRUM_EXPLORER_ORIGIN() {
    return hosts.arbitrum;
  },
}));

beforeEach(() => void (hosts.arbitrum = 'https://arbitrum'));

test.each([
  ['hl', HASH, `https://web/explorer/tx/${HASH}`],
  ['arbitrum', HASH, `https://arbitrum/tx/${HASH}`],
  ['arbitrum', `0x${'0'.repeat(64)}`, null],
  ['arbitrum', `${HASH}0`, null],
  ['hl', undefined, null],
] as const)('%s %s leads to %s', (kind, hash, url) => {
  expect(explorerTxUrl(kind, hash)).toBe(url);
});

test('a build without an explorer has no links', () => {
  hosts.arbitrum = '';
  expect(explorerTxUrl('arbitrum', HASH)).toBeNull();
});
