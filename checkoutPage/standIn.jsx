import { createContext, useContext, useState } from 'react';

// Takes the kit's place in builds that talk to the sandbox, and pays there. The kit itself draws
// nothing without a key that its maker has signed.

/** Text by which a test tells a build that holds sandbox code from one that does not. */
const SANDBOX_MARKER = 'vorlo-sandbox-build-only';

const Checkout = createContext(null);

export const CrossmintProvider = ({ apiKey, children }) => (apiKey ? children : null);

export function CrossmintCheckoutProvider({ children }) {
  const [order, setOrder] = useState(undefined);
  return <Checkout.Provider value={{ order, setOrder }}>{children}</Checkout.Provider>;
}

export const useCrossmintCheckout = () => useContext(Checkout);

const STEPS = { pay: 'Pay', authorize: 'Ask the bank first', refuse: 'Refuse the card' };

export function CrossmintEmbeddedCheckout({ orderId, clientSecret }) {
  const { setOrder } = useCrossmintCheckout();
  const [said, setSaid] = useState('Play money, real steps.');

  async function take(step) {
    const answer = await fetch(new URL(`/checkout/${orderId}`, document.baseURI), {
      method: 'POST',
      body: JSON.stringify({ do: step, clientSecret }),
    });
    setSaid(answer.ok ? `${STEPS[step]}: done` : 'This cannot be paid any more.');
    if (answer.ok && step === 'pay') setOrder({ phase: 'delivery' });
  }

  return (
    <div id={SANDBOX_MARKER} style={{ display: 'grid', gap: 12, padding: 24 }}>
      <p role="status">{said}</p>
      {Object.entries(STEPS).map(([step, label]) => (
        <button key={step} style={{ padding: 14, font: 'inherit' }} onClick={() => take(step)}>
          {label}
        </button>
      ))}
    </div>
  );
}
