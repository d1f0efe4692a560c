import type {
  LoginAdapter,
  OnrampCheckout,
  OnrampRequest,
  OnrampTransaction,
} from '@contract/login';
import { useEffect, useState } from 'react';
import { providerClientFromLogin } from '@/funds/onramp/provider/providerClient';
import { clock } from '@/platform/clock';
import { openInAppBrowser } from '@/platform/inAppBrowser';
import { useAction } from '@/ui/controls/useAction';
import { useStableCallback } from '@/ui/useStableCallback';
import { PROBE_FOREIGN_ADDRESS } from './probeChoices';
import { cryptoTxIdOf, describeError, describeUrl } from './probeTexts';

export const PROBE_POLL_INTERVAL_MS = 3_000;
export const PROBE_POLL_LIMIT_MS = 600_000;
const PROBE_TERMINAL_STATUSES: readonly string[] = ['completed', 'failed', 'serviceFailure'];

const NO_LIST = 'SDK returned undefined -> raw answer was NOT an array (or an empty array)';
const FIRST_OF_LIST =
  'SDK returned an object -> raw answer was a non-empty array (first element shown)';

export interface ProbeSignResult extends OnrampCheckout {
  /** How long the signing took. */
  ms: number;
  address: string;
  sandbox: boolean;
}

interface StatusSeen {
  of: ProbeSignResult;
  note: string;
  status?: OnrampTransaction;
}

export type Probe = ReturnType<typeof useProbe>;

/** A card purchase by hand, step by step, each of them told to the log. */
export function useProbe(login: LoginAdapter | null, log: (message: string) => void) {
  const [signed, setSigned] = useState<ProbeSignResult | null>(null);
  // Both belong to one purchase: with the next signature they are gone.
  const [lastSeen, setLastSeen] = useState<StatusSeen | null>(null);
  const [followed, setFollowed] = useState<ProbeSignResult | null>(null);
  const seen = signed && lastSeen?.of === signed ? lastSeen : null;
  const isAutoPolling = signed !== null && followed === signed;

  function client() {
    if (!login) throw new Error('There is no login service in this build.');
    return providerClientFromLogin(() => login);
  }

  const signing = useAction(async (request: OnrampRequest) => {
    const { address, config, useSandbox: sandbox } = request;
    const whose = address === PROBE_FOREIGN_ADDRESS ? 'FOREIGN throwaway' : 'user wallet';
    setSigned(null);
    log(
      `sign: currencyCode=${config.currencyCode} paymentMethod=${config.paymentMethod} ` +
        `quoteCurrencyAmount=${config.quoteCurrencyAmount} useSandbox=${sandbox} ` +
        `address=${address} (${whose})`,
    );
    const elapsed = stopwatch();
    try {
      const answer = await client().sign(request);
      const ms = elapsed();
      const { hostPath } = describeUrl(answer.signedUrl);
      setSigned({ ...answer, ms, address, sandbox });
      log(
        `sign OK in ${ms} ms: externalTransactionId=${answer.externalTransactionId} url=${hostPath}`,
      );
    } catch (error) {
      log(`sign FAILED in ${elapsed()} ms: ${describeError(error)}`);
      throw error;
    }
  });

  async function open() {
    if (!signed) return;
    // Whoever has the whole address can open this checkout.
    log(`openInAppBrowser ${describeUrl(signed.signedUrl).hostPath} createTask=false`);
    try {
      log(`browser closed: type=${await openInAppBrowser(signed.signedUrl)}`);
    } catch (error) {
      log(`openInAppBrowser FAILED: ${describeError(error)}`);
    }
  }

  const polling = useAction(async () => {
    if (!signed) return undefined;
    const { externalTransactionId: transactionId, sandbox: useSandbox } = signed;
    const elapsed = stopwatch();
    try {
      const status = await client().getTransactionStatus({ transactionId, useSandbox });
      if (!status) {
        setLastSeen((before) => ({
          ...(before?.of === signed && before),
          of: signed,
          note: NO_LIST,
        }));
        log(`poll ${elapsed()} ms: ${NO_LIST}`);
        return undefined;
      }
      setLastSeen({ of: signed, note: FIRST_OF_LIST, status });
      log(`poll ${elapsed()} ms: ${statusLine(status)}`);
      return status.status;
    } catch (error) {
      log(`poll FAILED in ${elapsed()} ms: ${describeError(error)}`);
      return undefined;
    }
  });

  const poll = useStableCallback(polling.run);
  useEffect(() => {
    if (!isAutoPolling) return undefined;
    const startedAt = clock.monotonic();
    let isOver = false;
    const stop = (why: string) => {
      log(`auto-poll: ${why}, stopping`);
      setFollowed(null);
    };
    async function tick() {
      if (clock.monotonic() - startedAt > PROBE_POLL_LIMIT_MS) return stop('10 min elapsed');
      const status = await poll();
      if (isOver || !status || !PROBE_TERMINAL_STATUSES.includes(status)) return;
      stop(`terminal status "${status}"`);
    }
    void tick();
    const timer = setInterval(() => void tick(), PROBE_POLL_INTERVAL_MS);
    return () => {
      isOver = true;
      clearInterval(timer);
    };
  }, [isAutoPolling, poll, log]);

  return {
    signed,
    signError: signing.error === null ? null : describeError(signing.error),
    isSigning: signing.busy,
    sign: signing.run,
    open,
    status: seen?.status ?? null,
    pollNote: seen?.note ?? null,
    isPolling: polling.busy,
    poll,
    isAutoPolling,
    setAutoPolling: (isOn: boolean) => setFollowed(isOn ? signed : null),
  };
}

const statusLine = (status: OnrampTransaction) =>
  `status=${status.status ?? '?'} base=${status.baseCurrencyAmount ?? '-'} ` +
  `quote=${status.quoteCurrencyAmount ?? '-'} fee=${status.feeAmount ?? '-'} ` +
  `networkFee=${status.networkFeeAmount ?? '-'} cryptoTx=${cryptoTxIdOf(status) ?? '-'}`;

/** Answers the milliseconds since then. */
function stopwatch(): () => number {
  const startedAt = clock.monotonic();
  return () => Math.round(clock.monotonic() - startedAt);
}
