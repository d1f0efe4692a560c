import { create } from 'zustand';
import type { NetworkId } from './networks';

/** On which network the user wants to send USDC, for as long as the app runs. */
const useChoice = create<{ network: NetworkId }>(() => ({ network: 'arbitrum' }));

export const useDepositNetwork = (): NetworkId => useChoice((choice) => choice.network);

export const getDepositNetwork = (): NetworkId => useChoice.getState().network;

export function setDepositNetwork(network: NetworkId): void {
  if (network !== getDepositNetwork()) useChoice.setState({ network });
}
