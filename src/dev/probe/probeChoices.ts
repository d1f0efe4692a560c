import type { OnrampRequest } from '@contract/login';
import { parseDecimalInput } from '@/lib/priceFormat';

export const PROBE_CURRENCY_CODES = ['USDC_ARBITRUM', 'USDC_ETHEREUM'] as const;
export const PROBE_PAYMENT_METHODS = ['credit_debit_card', 'mobile_wallet'] as const;
/** A public address that nobody holds. */
export const PROBE_FOREIGN_ADDRESS = '0x000000000000000000000000000000000000dEaD';

export interface ProbeChoices {
  currencyCode: (typeof PROBE_CURRENCY_CODES)[number];
  /** As typed. */
  amount: string;
  paymentMethod: (typeof PROBE_PAYMENT_METHODS)[number];
  /** Play money. */
  sandbox: boolean;
  /** For the address that nobody holds. */
  foreign: boolean;
}

export const FIRST_CHOICES: ProbeChoices = {
  currencyCode: 'USDC_ARBITRUM',
  amount: '20',
  paymentMethod: 'credit_debit_card',
  sandbox: true,
  foreign: false,
};

export const probeTarget = ({ foreign }: ProbeChoices, wallet: string | undefined) =>
  foreign ? PROBE_FOREIGN_ADDRESS : wallet;

/** Null while there is nothing to buy, or nobody to buy it for. */
export function probeRequest(
  choices: ProbeChoices,
  wallet: string | undefined,
): OnrampRequest | null {
  const { currencyCode, paymentMethod, sandbox: useSandbox } = choices;
  const address = probeTarget(choices, wallet);
  const quoteCurrencyAmount = parseDecimalInput(choices.amount);
  if (!address || !quoteCurrencyAmount) return null;
  const uiConfig = { theme: 'dark' } as const;
  const config = { currencyCode, paymentMethod, quoteCurrencyAmount, uiConfig };
  return { address, config, useSandbox };
}
