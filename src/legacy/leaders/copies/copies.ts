import { create } from 'zustand';
import { registerAuthBoundaryResetter } from '@/core/boundaryResetters';
import { clock } from '@/platform/clock';
import { PREVIEW } from '@/settings/auth';
import type { Copies, CopyRelationship, CopySettings } from './copyRelationship';
import { SAMPLE_COPIES } from './sampleCopies';

interface CopyStore {
  /** By the leader's wallet. */
  relationships: Copies;
  /** Over an earlier copy of the same leader: with the new settings, and active again. */
  startCopy: (wallet: string, settings: CopySettings) => void;
  adjustCopy: (wallet: string, settings: CopySettings) => void;
  pauseCopy: (wallet: string) => void;
  resumeCopy: (wallet: string) => void;
  stopCopy: (wallet: string) => void;
  setRelationships: (relationships: Copies) => void;
}

const FIRST: Copies = PREVIEW ? SAMPLE_COPIES : {};

/** Whom the user of a preview build copies. Nothing of it reaches the backend, or moves money. */
export const useCopyStore = create<CopyStore>((update, read) => {
  const change = (wallet: string, changes: Partial<CopyRelationship>) => {
    const { relationships } = read();
    const copy = relationships[wallet];
    if (copy) update({ relationships: { ...relationships, [wallet]: { ...copy, ...changes } } });
  };
  return {
    relationships: FIRST,
    startCopy: (wallet, settings) =>
      update(({ relationships }) => ({
        relationships: {
          ...relationships,
          [wallet]: {
            pnlSinceStartUsd: 0,
            startedAt: new Date(clock.now()).toISOString(),
            recentTrades: [],
            ...relationships[wallet],
            wallet,
            status: 'active',
            settings,
          },
        },
      })),
    adjustCopy: (wallet, settings) => change(wallet, { settings }),
    pauseCopy: (wallet) => change(wallet, { status: 'paused' }),
    resumeCopy: (wallet) => change(wallet, { status: 'active' }),
    stopCopy: (wallet) =>
      update(({ relationships: { [wallet]: _, ...relationships } }) => ({ relationships })),
    setRelationships: (relationships) => update({ relationships }),
  };
});

// Not at start: that would bring all this into the first page.
registerAuthBoundaryResetter(() => useCopyStore.setState({ relationships: FIRST }));

export const useCopyRelationship = (
  wallet: string | null | undefined,
): CopyRelationship | undefined =>
  useCopyStore(({ relationships }) => (wallet ? relationships[wallet] : undefined));
