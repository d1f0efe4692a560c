import type { CopyEarnings } from '@contract/backend';
import { knownFigure } from '@/lib/knownFigure';

/** What others bring the user: those who copy them, and those whom they have invited. */
export interface Earnings {
  currency: string;
  leaderUsd: number;
  affiliateUsd: number;
  totalUsd: number;
  affiliate: { pending: number; available: number; paid: number };
  contributors: readonly {
    id: string;
    handle: string;
    channel: 'copy' | 'affiliate';
    amountUsd: number;
  }[];
  /** What leaders earn is counted already. */
  leaderLive: boolean;
  source: 'fixture' | 'live';
}

export function earningsOf(answer: Partial<CopyEarnings> | undefined): Earnings {
  const leaderUsd = knownFigure(answer?.leaderEscrow) ?? 0;
  const affiliateUsd =
    (knownFigure(answer?.affiliateEscrow) ?? 0) + (knownFigure(answer?.referralRewards) ?? 0);
  return {
    currency: answer?.currency || 'USDC',
    leaderUsd,
    affiliateUsd,
    totalUsd: knownFigure(answer?.total) ?? leaderUsd + affiliateUsd,
    affiliate: { pending: 0, available: 0, paid: 0 },
    contributors: [],
    leaderLive: true,
    source: 'live',
  };
}

export const SAMPLE_EARNINGS: Earnings = {
  currency: 'USDC',
  leaderUsd: 842.5,
  affiliateUsd: 318.4,
  totalUsd: 1160.9,
  affiliate: { pending: 64.2, available: 154.2, paid: 100 },
  contributors: [
    { id: 'c1', handle: 'tin_lantern', channel: 'copy', amountUsd: 530 },
    { id: 'c2', handle: 'low_meadow', channel: 'copy', amountUsd: 312.5 },
    { id: 'c3', handle: 'paper_boat', channel: 'affiliate', amountUsd: 180.4 },
    { id: 'c4', handle: 'winter_pear', channel: 'affiliate', amountUsd: 138 },
  ],
  leaderLive: false,
  source: 'fixture',
};
