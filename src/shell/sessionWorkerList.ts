import type { ComponentType } from 'react';
import { AgentProvisioner } from './workers/AgentProvisioner';
import { Bookkeeping } from './workers/Bookkeeping';
import { embeddedOnly } from './workers/embeddedOnly';
import { LiveUserState } from './workers/LiveUserState';
import { MarginSweeper } from './workers/MarginSweeper';
import { SigningPreparation } from './workers/SigningPreparation';
import { WalletKindSync } from './workers/WalletKindSync';

/**
 * In the order in which they start. A place that is still a comment names the worker that
 * belongs there and what it waits for.
 */
export const SESSION_WORKERS: readonly ComponentType[] = [
  WalletKindSync,
  embeddedOnly(MarginSweeper),
  // embeddedOnly(DepositSweepSigner): the deposit rail
  embeddedOnly(AgentProvisioner),
  // joins Bookkeeping: the unified-account prompt, the watchlist sync, the withdrawal records
  //   and the on-ramp
  Bookkeeping,
  // ExternalApprovalTrigger: the sheet that approves the trading key of external wallets
  LiveUserState,
  // PushBridge: push registration and the icon badge
  // WhatsNewSheet: release notes and updates
  // PasskeyOfferTrigger: passkeys
  SigningPreparation,
];
