import {
  CrossmintCheckoutProvider,
  CrossmintEmbeddedCheckout,
  CrossmintProvider,
  useCrossmintCheckout,
} from '@crossmint/client-sdk-react-ui';
import { useEffect } from 'react';
import { createRoot } from 'react-dom/client';

// The page around this code holds the session, and says how to reach the app.
const { tellApp } = window;
const session = JSON.parse(document.getElementById('session').textContent);

const PAID_EVENTS = [
  'payment:process.succeeded',
  'order:process.finished',
  'order:process.succeeded',
];
const PAID_PHASES = ['delivery', 'completed'];

const PAYMENT = { crypto: { enabled: false }, fiat: { enabled: true }, defaultMethod: 'fiat' };

/** Tells the app again with each change: it goes by the first time. */
function PaymentWatch() {
  const { order } = useCrossmintCheckout();
  useEffect(() => {
    if (PAID_PHASES.includes(order?.phase)) tellApp('onramp:completed');
  }, [order]);
  return null;
}

createRoot(document.getElementById('checkout')).render(
  // The console may end up in a report, and the session must not.
  <CrossmintProvider apiKey={session.clientApiKey} consoleLogLevel="silent">
    <CrossmintCheckoutProvider>
      <CrossmintEmbeddedCheckout
        orderId={session.orderId}
        clientSecret={session.clientSecret}
        payment={PAYMENT}
        onEvent={({ type }) => {
          if (PAID_EVENTS.includes(type)) tellApp('onramp:completed');
        }}
      />
      <PaymentWatch />
    </CrossmintCheckoutProvider>
  </CrossmintProvider>,
);
