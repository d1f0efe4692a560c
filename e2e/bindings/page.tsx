/**
 * The app's bindings without its screens, signed in to a sandbox: for whatever no screen does yet.
 * Tests call what it puts on `window.bindings`.
 */
import '@/core/first';
import { useEffect, useState } from 'react';
import { createRoot } from 'react-dom/client';
import { useAuth } from '@/auth/authContext';
import { SandboxLogin } from '@/auth/login/SandboxLogin';
import { PrivyAuthBridge } from '@/auth/session/PrivyAuthBridge';
import { startAuth } from '@/auth/start';
import { startServerState } from '@/core/backend/startServerState';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { startOverlay } from '@/core/overlay/startOverlay';
import type { OrderRef } from '@/execution/cancelling/cancelledOrders';
import {
  useCancelAllSigned,
  type CancelAllRequest,
} from '@/execution/cancelling/useCancelAllSigned';
import { useCancelSignedOrder } from '@/execution/cancelling/useCancelSignedOrder';
import type { CloseAllRequest } from '@/execution/closing/closeAll';
import type { SignedCloseParams } from '@/execution/closing/submitSignedClose';
import { useCloseAllSigned } from '@/execution/closing/useCloseAllSigned';
import { useSubmitSignedClose } from '@/execution/closing/useSubmitSignedClose';
import type { LeverageChange } from '@/execution/leverage/updateLeverage';
import { useUpdateLeverageSigned } from '@/execution/leverage/useUpdateLeverageSigned';
import { useEnsureMarginFor } from '@/execution/margin/useEnsureMarginFor';
import { useMarginSweep } from '@/execution/margin/useMarginSweep';
import type { IsolatedMarginChange } from '@/execution/marginAdjust/updateIsolatedMargin';
import { useUpdateIsolatedMarginSigned } from '@/execution/marginAdjust/useUpdateIsolatedMarginSigned';
import { usePendingOrderIntent } from '@/execution/order/usePendingOrderIntent';
import { useRestoreDurableIntents } from '@/execution/order/useRestoreDurableIntents';
import { useSubmitSignedOrder } from '@/execution/order/useSubmitSignedOrder';
import { orderRoad } from '@/execution/posting/orderRoad';
import { startExecution } from '@/execution/start';
import type { SetStopsRequest } from '@/execution/stops/setStops';
import { useSetStopsSigned } from '@/execution/stops/useSetStopsSigned';
import { useOrders } from '@/execution/useOrders';
import { usePositions } from '@/execution/usePositions';
import { t } from '@/i18n/translator';
import { userMessage } from '@/i18n/userMessage';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { startVenue } from '@/venue/startVenue';

/** What became of a call, and what the user reads when it failed. */
export interface Told<Outcome> {
  outcome?: Outcome;
  failure?: string;
  says?: string;
}

async function told<Outcome>(run: Promise<Outcome>): Promise<Told<Outcome>> {
  try {
    return { outcome: await run };
  } catch (error) {
    return { failure: (error as Error).name, says: userMessage(error, t) };
  }
}

function useBindings() {
  useRestoreDurableIntents();
  const { mutateAsync: submit } = useSubmitSignedOrder();
  const { pending, recheck } = usePendingOrderIntent();
  const { mutateAsync: close } = useSubmitSignedClose();
  const { mutateAsync: closeAll } = useCloseAllSigned();
  const { mutateAsync: cancel } = useCancelSignedOrder();
  const { mutateAsync: cancelAll } = useCancelAllSigned();
  const { mutateAsync: setLeverage } = useUpdateLeverageSigned();
  const { mutateAsync: changeMargin } = useUpdateIsolatedMarginSigned();
  const { mutateAsync: setStops } = useSetStopsSigned();
  const ensureMargin = useEnsureMarginFor();
  const [isSweeping, setSweeping] = useState(false);
  useMarginSweep(isSweeping);
  const positions = usePositions(true);
  const orders = useOrders(true);
  return {
    submit: (order: SignedOrderParams) => told(submit(order)),
    close: (params: SignedCloseParams) => told(close(params)),
    closeAll: (request: CloseAllRequest) => told(closeAll(request)),
    cancel: (order: OrderRef) => told(cancel(order)),
    cancelAll: (request: CancelAllRequest) => told(cancelAll(request)),
    setLeverage: (change: LeverageChange) => told(setLeverage(change)),
    changeMargin: (change: IsolatedMarginChange) => told(changeMargin(change)),
    setStops: (request: SetStopsRequest) => told(setStops(request)),
    ensureMargin: (symbol: string, collateral: string) =>
      told(ensureMargin({ symbol, side: 'long', size: '1', collateral })),
    startSweeping: () => setSweeping(true),
    recheck: () => told(recheck()),
    isPending: pending !== undefined,
    orders: orders.data ?? [],
    positions: positions.data ?? [],
    isReady: positions.isSuccess && orders.isSuccess,
  };
}

declare global {
  interface Window {
    bindings?: ReturnType<typeof useBindings>;
  }
}

function Bindings() {
  const bindings = useBindings();
  useEffect(() => {
    window.bindings = bindings;
  });
  return null;
}

function Page({ email }: { email: string }) {
  const { status, walletLinked, beginEmailLogin, completeEmailLogin } = useAuth();
  useEffect(() => {
    if (status !== 'unauthenticated') return;
    void beginEmailLogin(email).then(() => completeEmailLogin('123456'));
  }, [status, email, beginEmailLogin, completeEmailLogin]);
  return walletLinked && <Bindings />;
}

// The pauses between questions to the venue: nobody has to wait for them here.
orderRoad.wait = (ms) => new Promise((resolve) => setTimeout(resolve, ms / 100));
startServerState();
startOverlay();
startVenue();
startExecution();
startAuth();
createRoot(document.body.appendChild(document.createElement('div'))).render(
  <AppQueryProvider>
    <SandboxLogin>
      <PrivyAuthBridge>
        <Page email={new URLSearchParams(location.search).get('user')!} />
      </PrivyAuthBridge>
    </SandboxLogin>
  </AppQueryProvider>,
);
