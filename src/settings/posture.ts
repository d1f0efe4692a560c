import { HL_HOSTS } from './hosts';
import { values, type SettingValues } from './values';

type Network = 'mainnet' | 'testnet';

/** The chain named in documents that the main wallet signs: Arbitrum One, Arbitrum Sepolia. */
export const SIGNATURE_CHAIN_ID: Record<Network, number> = { mainnet: 42161, testnet: 421614 };

export interface ExecutionPosture {
  readonly network: Network;
  /** The network was named exactly; otherwise nothing is signed or sent. */
  readonly explicit: boolean;
  readonly exchangeUrl: string;
  readonly infoUrl: string;
  readonly wsUrl: string;
  readonly explorerUrl: string;
  readonly hyperliquidChain: 'Mainnet' | 'Testnet';
  readonly signatureChainId: number;
  readonly executionAllowed: boolean;
  readonly reason: string;
  /** Only the build's own builder is named in an order or approved for a fee. */
  readonly requiresBuilderPin: boolean;
}

type PostureSettings = Pick<
  SettingValues,
  'HL_TESTNET' | 'ALLOW_MAINNET_EXECUTION' | 'MAINNET_READONLY'
>;

/** A setting counts only when it is exactly the expected text; nothing but "false" means mainnet. */
export function resolveExecutionPosture(settings: PostureSettings): ExecutionPosture {
  const network: Network = settings.HL_TESTNET === 'false' ? 'mainnet' : 'testnet';
  const explicit = settings.HL_TESTNET === 'true' || settings.HL_TESTNET === 'false';
  const hosts = HL_HOSTS[network];
  const [executionAllowed, reason] = verdict(settings, network, explicit);
  return Object.freeze({
    network,
    explicit,
    exchangeUrl: hosts.exchange,
    infoUrl: hosts.info,
    wsUrl: hosts.ws,
    explorerUrl: hosts.explorer,
    hyperliquidChain: network === 'mainnet' ? 'Mainnet' : 'Testnet',
    signatureChainId: SIGNATURE_CHAIN_ID[network],
    executionAllowed,
    reason,
    requiresBuilderPin: network === 'mainnet' && executionAllowed,
  });
}

function verdict(
  { HL_TESTNET, ALLOW_MAINNET_EXECUTION, MAINNET_READONLY }: PostureSettings,
  network: Network,
  explicit: boolean,
): [allowed: boolean, reason: string] {
  const readOnly = MAINNET_READONLY === 'true';
  if (!explicit) {
    const got = HL_TESTNET === undefined ? 'unset' : `"${HL_TESTNET}"`;
    return [
      false,
      `Execution disabled: HL_TESTNET must be exactly "true" or "false" (got ${got}).`,
    ];
  }
  if (network === 'testnet') {
    return readOnly
      ? [false, 'Execution disabled: MAINNET_READONLY=true (read-only build).']
      : [true, 'Testnet execution enabled (HL_TESTNET=true).'];
  }
  if (readOnly) {
    return [false, 'Mainnet execution disabled: MAINNET_READONLY=true (read-only build).'];
  }
  if (ALLOW_MAINNET_EXECUTION === 'true') {
    return [true, 'MAINNET execution enabled (HL_TESTNET=false + ALLOW_MAINNET_EXECUTION=true).'];
  }
  return [
    false,
    'Mainnet execution disabled: ALLOW_MAINNET_EXECUTION is not "true" (§6 gate not flipped for this build).',
  ];
}

export const POSTURE = resolveExecutionPosture(values);
export const IS_MAINNET = POSTURE.network === 'mainnet';

export class ExecutionDeniedError extends Error {
  override name = 'ExecutionDeniedError';
}

/** Stands in front of every post to the venue's exchange endpoint. */
export function assertExecutionAllowed(
  url: string = POSTURE.exchangeUrl,
  posture: ExecutionPosture = POSTURE,
): void {
  if (!posture.executionAllowed) throw new ExecutionDeniedError(posture.reason);
  if (url !== posture.exchangeUrl) {
    throw new ExecutionDeniedError(
      `Refusing to submit to a non-allowlisted venue endpoint (${url}).`,
    );
  }
}

/** Stands in front of every document that the main wallet is asked to sign. */
export function assertSigningAllowed(label: string, posture: ExecutionPosture = POSTURE): void {
  if (!posture.executionAllowed) {
    throw new ExecutionDeniedError(`Refusing to sign ${label}: ${posture.reason}`);
  }
}
