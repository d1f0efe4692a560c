import { LEADER_WALLETS } from '../builtIn/leaderWallets';
import type { Copies } from './copyRelationship';

const { north_ridge, quiet_tide } = LEADER_WALLETS;

/** What a preview build begins with. */
export const SAMPLE_COPIES: Copies = {
  [north_ridge]: {
    wallet: north_ridge,
    status: 'active',
    settings: { allocationUsd: 2_000, leverageCap: 5, stopLossPct: 25 },
    pnlSinceStartUsd: 185.4,
    startedAt: '2026-05-28T09:12:00.000Z',
    recentTrades: [
      {
        id: 'copy-3',
        market: 'BTC',
        side: 'long',
        kind: 'close',
        notionalUsd: 840,
        realizedPnlUsd: 96.2,
        occurredAt: '2026-06-10T15:30:00.000Z',
      },
      {
        id: 'copy-2',
        market: 'ETH',
        side: 'long',
        kind: 'open',
        notionalUsd: 620,
        occurredAt: '2026-06-09T11:05:00.000Z',
      },
      {
        id: 'copy-1',
        market: 'BTC',
        side: 'long',
        kind: 'open',
        notionalUsd: 840,
        occurredAt: '2026-06-08T18:40:00.000Z',
      },
    ],
  },
  [quiet_tide]: {
    wallet: quiet_tide,
    status: 'paused',
    settings: { allocationUsd: 1_000 },
    pnlSinceStartUsd: -23.1,
    startedAt: '2026-06-02T14:00:00.000Z',
    recentTrades: [
      {
        id: 'copy-5',
        market: 'SOL',
        side: 'short',
        kind: 'close',
        notionalUsd: 410,
        realizedPnlUsd: -23.1,
        occurredAt: '2026-06-07T08:20:00.000Z',
      },
      {
        id: 'copy-4',
        market: 'SOL',
        side: 'short',
        kind: 'open',
        notionalUsd: 410,
        occurredAt: '2026-06-06T21:15:00.000Z',
      },
    ],
  },
};
