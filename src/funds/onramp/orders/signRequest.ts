import type { OnrampOrder } from '@contract/backend';
import type { OnrampRequest } from '@contract/login';
import { FIAT_ONRAMP_SANDBOX } from '@/settings/onramp';
import { isCanonicalUsdcAmount, isSameAddress } from './fiatOrder';

/** The USDC would go elsewhere. Another order may be right. */
export class FiatOnrampAddressMismatchError extends Error {
  override name = 'FiatOnrampAddressMismatchError';
}

/** The order says nothing that can be bought. */
export class FiatOnrampSignRefusedError extends Error {
  override name = 'FiatOnrampSignRefusedError';
}

export interface FiatOnrampSignRequest {
  amountUsdc: string;
  input: OnrampRequest;
}

/**
 * What the login service is asked to sign for this order. Made from the order alone: what was typed
 * reaches the provider only as the backend has booked it.
 */
export function buildSignRequest(
  { address, amount, amountUnit }: OnrampOrder,
  localWallet: string | null | undefined,
  useSandbox = FIAT_ONRAMP_SANDBOX,
): FiatOnrampSignRequest {
  if (typeof address !== 'string' || !/^0x[\da-f]{40}$/i.test(address)) {
    throw new FiatOnrampAddressMismatchError('the order carries no valid delivery address');
  }
  if (!localWallet) {
    throw new FiatOnrampAddressMismatchError('no local embedded wallet to sign for');
  }
  if (!isSameAddress(address, localWallet)) {
    throw new FiatOnrampAddressMismatchError(
      "the order's delivery address is not this device's wallet",
    );
  }
  if (amountUnit !== 'usdc') {
    throw new FiatOnrampSignRefusedError(`amountUnit ${JSON.stringify(amountUnit)} is not usdc`);
  }
  if (!isCanonicalUsdcAmount(amount)) {
    throw new FiatOnrampSignRefusedError(
      `amount ${JSON.stringify(amount)} is not a canonical USDC quantity`,
    );
  }
  return {
    amountUsdc: amount,
    input: {
      address,
      config: {
        currencyCode: 'USDC_ARBITRUM',
        paymentMethod: 'credit_debit_card',
        quoteCurrencyAmount: Number(amount),
        uiConfig: { theme: 'dark' },
      },
      useSandbox,
    },
  };
}
