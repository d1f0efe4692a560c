/*
 * Compares the app's own EIP-712 digest with the one that viem computes for the same documents,
 * which come from the app's builders.
 */
import { hashTypedData } from 'viem';
import { expect, test } from 'vitest';
import { bytesToHex } from '@/lib/hex';
import { typedDataDigest } from './typedDataDigest';
import {
  buildApproveAgentTypedData,
  buildPermitTypedData,
  buildUsdClassTransferTypedData,
  buildWithdrawTypedData,
} from './typedDocuments';

const ME = `0x${'ab'.repeat(20)}`;

// Both values of the boolean are covered. The permit's value is far beyond what a number holds
// exactly, so it must be hashed from its text.
test.each([
  buildApproveAgentTypedData({ agentAddress: ME, nonce: 1_700_000_000_000 }),
  buildUsdClassTransferTypedData({ amount: '0.5', toPerp: true, nonce: 1 }),
  buildUsdClassTransferTypedData({ amount: '0.5', toPerp: false, nonce: 1 }),
  buildWithdrawTypedData({ destination: ME, amount: '10', time: 2 }),
  buildPermitTypedData({
    chainId: 42161,
    usdc: ME,
    name: 'USD Coin',
    version: '2',
    owner: ME,
    spender: ME,
    value: '123456789012345678901234567890',
    nonce: '0',
    deadline: '1700000000',
  }),
])('another library makes the same of a $primaryType', (document) => {
  // The cast only quiets viem's stricter types.
  expect(bytesToHex(typedDataDigest(document))).toBe(hashTypedData(document as never));
});
