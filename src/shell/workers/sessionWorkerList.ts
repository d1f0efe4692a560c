import type { ComponentType } from 'react';
import { PasskeyOfferTrigger } from '@/auth/passkeys/PasskeyOfferTrigger';
import { PushBridge } from '@/notifications/pushes/PushBridge';
import { WhatsNewSheet } from '@/notifications/releaseNotes/WhatsNewSheet';
import { AgentProvisioner } from './AgentProvisioner';
import { Bookkeeping } from './Bookkeeping';
import { DepositSweepSigner } from './DepositSweepSigner';
import { embeddedOnly } from './embeddedOnly';
import { ExternalApprovalTrigger } from './ExternalApprovalTrigger';
import { LiveUserState } from './LiveUserState';
import { MarginSweeper } from './MarginSweeper';
import { SigningPreparation } from './SigningPreparation';
import { SpotSweeper } from './SpotSweeper';
import { WalletKindSync } from './WalletKindSync';

/**
 * In the order in which they start. A place that is still a comment names the worker that
 * belongs there and what it waits for.
 */
export const SESSION_WORKERS: readonly ComponentType[] = [
  WalletKindSync,
  embeddedOnly(MarginSweeper),
  embeddedOnly(DepositSweepSigner),
  embeddedOnly(SpotSweeper),
  embeddedOnly(AgentProvisioner),
  Bookkeeping,
  ExternalApprovalTrigger,
  LiveUserState,
  PushBridge,
  WhatsNewSheet,
  PasskeyOfferTrigger,
  SigningPreparation,
];
