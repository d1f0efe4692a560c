/** A sandbox build offers what the address of its page asks for, so that it can be tried. */
function cardOffer(): string | null {
  // Only in this form is the module left out of other builds: no import, no early return.
  if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
    const { sandboxCardOffer } = require('./sandboxOrigin') as typeof import('./sandboxOrigin');
    return sandboxCardOffer();
  }
  return null;
}

const offer = cardOffer();

/** Buying USDC by card. The phone's own wallet comes with it. Neither is offered yet. */
export const FIAT_ROWS_ENABLED: boolean = offer === 'rows';
export const PAY_ROW_ENABLED: boolean = offer === 'rows';

/** "Add funds" opens the checkout within the app. No build does so yet. */
export const CARD_CHECKOUT_ENABLED: boolean = offer === 'checkout';
